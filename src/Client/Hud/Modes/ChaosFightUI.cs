using Engine;

/// <summary>Arrows to friends and to the one whom all others hunt.</summary>
public class ChaosFightUI : Component
{
    public static ChaosFightUI? Instance => Living<ChaosFightUI>.Instance;

    public SceneObject? devilsArrow;

    /// <summary>The template of all arrows to friends.</summary>
    public SceneObject? friendArrow;
    public bool updateCrown;

    public bool CheckPlayerIsDevils(Player? player) => false;

    protected override void OnCreated() => Living<ChaosFightUI>.Instance = this;
}
