namespace Engine;

/// <summary>Marks the parent object of the battle's floating names and numbers; see <see cref="Ui.HudRoot"/>.</summary>
public sealed class HudRoot : Component
{
    protected internal override void OnCreated() => World.Ui.HudRoot = SceneObject;
}
