using Engine;

/// <summary>Shows at each fighter's feet what it is doing.</summary>
public class ThoughtSigns : Component
{
    private readonly Dictionary<FightableCharacter, Label> signs = [];

    /// <summary>The template of a sign: it follows a target, and has a label as its child.</summary>
    public SceneObject? sign;

    protected override void OnFrame()
    {
        foreach (FightableCharacter fighter in RoomStatic.GetFightableCharacters())
        {
            if (!signs.ContainsKey(fighter))
                signs.Add(fighter, Make(fighter));
        }
        foreach ((FightableCharacter fighter, Label shown) in signs)
        {
            if (fighter.IsAlive())
                shown.Key = fighter.SceneObject.ActiveInHierarchy ? ThoughtOf(fighter) : "";
            else if (signs.Remove(fighter))
                shown.Transform.Parent!.SceneObject.Destroy();
        }
    }

    /// <summary>The text of the fighter's state; empty for states without one, such as short attacks.</summary>
    private string ThoughtOf(FightableCharacter fighter)
    {
        string key = "RIVALS_" + fighter.GetCurrentStateName().ToUpperInvariant();
        return World.Localization.Has(key) ? key : "";
    }

    private Label Make(FightableCharacter fighter)
    {
        SceneObject added = sign!.Copy(Transform);
        added.GetComponent<UIFollowTarget>()!.target = fighter.Transform;
        Label label = added.GetComponentInChildren<Label>()!;
        if (fighter is Player)
            label.FontSize += 6;
        return label;
    }
}
