namespace Engine;

/// <summary>Marks the object under which the battle's floating names and numbers go; see <see cref="Ui.HudRoot"/>.</summary>
public sealed class HudRoot : Component
{
    protected internal override void OnCreated() => World.Ui.HudRoot = SceneObject;
}
