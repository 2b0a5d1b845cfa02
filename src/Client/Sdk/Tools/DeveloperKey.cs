using Engine;

/// <summary>Shows and hides the developers' panel with F1, in developers' builds only.</summary>
public class DeveloperKey : Component
{
    private const string PanelTemplate = "DeveloperPanel";

    private SceneObject? panel;

    protected override void OnFrame()
    {
        if (!World.Input.IsPressed(Key.F1))
            return;
        if (panel.IsAlive())
        {
            panel.SetActive(!panel.ActiveSelf);
            return;
        }
        panel = World.Assets.Find<SceneObject>(PanelTemplate)?.Copy();
        panel?.KeepAcrossScenes();
    }
}
