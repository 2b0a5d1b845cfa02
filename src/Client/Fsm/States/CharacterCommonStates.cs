using Engine;

/// <summary>Gives a character the states that all characters share. Its own states of the same names stay.</summary>
public class CharacterCommonStates : Component
{
    /// <summary>The template with the shared states and their clips.</summary>
    public SceneObject? commonStatesTemplate;

    /// <summary>The character's copy of the template; without a template, an existing object can be set here.</summary>
    public SceneObject? commonStates;

    /// <inheritdoc cref="SceneObjects.CloneComponent"/>
    public static Component CopyComponent(Component source, SceneObject target) =>
        SceneObjects.CloneComponent(source, target);

    protected override void OnCreated()
    {
        if (commonStatesTemplate.IsAlive())
        {
            commonStates = commonStatesTemplate.Copy(Transform.Position, Transform.Rotation);
            commonStates.Transform.SetParent(Transform);
        }
        if (!commonStates.IsAlive())
            return;
        if (
            commonStates.GetComponent<ClipPlayer>() is { } source
            && AnimationBasedState.FindClipPlayer(SceneObject) is { } player
        )
            AddClips(source, player);
        SceneObject? shared = commonStates.GetComponent<Vantrels>()?.statesObject;
        if (shared.IsAlive() && GetComponent<Vantrels>() is { statesObject: { } home } machine)
            AddStates(shared, home, machine);
    }

    private static void AddClips(ClipPlayer source, ClipPlayer player)
    {
        foreach (ClipState state in source.States)
        {
            if (state.Clip.IsAlive())
                player.AddClip(state.Clip, state.Name);
        }
    }

    private static void AddStates(SceneObject shared, SceneObject home, Vantrels machine)
    {
        machine.FindStates();
        var states = new List<BaseState>(machine.states);
        Component[] components = [.. shared.Components.Where(static component => component is not Engine.Transform)];
        foreach (Component component in components)
        {
            if (
                CopyComponent(component, home) is BaseState copy
                && Vantrels.FindState(machine.states, copy.name) == null
            )
                states.Add(copy);
        }
        machine.states = [.. states];
    }
}
