using System.Reflection;
using Engine;

/// <summary>Gives a character the states that all characters share. Its own states of the same names stay.</summary>
public class CharacterCommonStates : Component
{
    /// <summary>The template with the shared states and their clips.</summary>
    public SceneObject? commonStatesTemplate;

    /// <summary>The character's copy of it.</summary>
    [NotData]
    public SceneObject? commonStates { get; private set; }

    /// <summary>
    /// Adds a component of the same type with the same values in its public fields. What they refer to stays the same, so that a
    /// copied trigger still leads to the state that the original leads to.
    /// </summary>
    public static Component CopyComponent(Component source, SceneObject target)
    {
        Component copy = target.AddComponent(source.GetType());
        foreach (FieldInfo field in source.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
            field.SetValue(copy, field.GetValue(source));
        return copy;
    }

    protected override void OnCreated()
    {
        if (!commonStatesTemplate.IsAlive())
            return;
        commonStates = commonStatesTemplate.Copy(Transform.Position, Transform.Rotation);
        commonStates.Transform.SetParent(Transform);
        if (commonStates.GetComponent<ClipPlayer>() is { } source && FindOwnPlayer() is { } player)
            AddClips(source, player);
        SceneObject? shared = commonStates.GetComponent<Vantrels>()?.statesObject;
        if (shared.IsAlive() && GetComponent<Vantrels>() is { statesObject: { } home } machine)
            AddStates(shared, home, machine);
    }

    private ClipPlayer? FindOwnPlayer() => AnimationBasedState.FindClipPlayer(SceneObject);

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
        foreach (
            Component component in shared
                .Components.Where(static component => component is not Engine.Transform)
                .ToArray()
        )
        {
            if (CopyComponent(component, home) is BaseState copy && UtilEx.FindState(machine.states, copy.name) == null)
                states.Add(copy);
        }
        machine.states = [.. states];
    }
}
