using Engine;

/// <summary>Activates and deactivates other objects together with its own.</summary>
public class VisibilitySynchronizer : Component
{
    public SceneObject?[] targets = [];

    protected override void OnEnabled() => Show(true);

    protected override void OnDisabled() => Show(false);

    private void Show(bool isShown)
    {
        foreach (SceneObject? target in targets)
            target.OrNone()?.SetActive(isShown);
    }
}
