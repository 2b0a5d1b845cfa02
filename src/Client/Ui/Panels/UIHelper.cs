using Engine;

/// <summary>Helpers for the controls of panels.</summary>
public static class UIHelper
{
    /// <summary>A copy with the same parent and position.</summary>
    public static Transform Clone(Transform src)
    {
        Transform copy = src.SceneObject.Copy(src.Parent!).Transform;
        copy.CopyFrom(src);
        return copy;
    }

    public static void SetFocus(Transform? ctrl, bool focused)
    {
        (ctrl?.Find("Active") ?? ctrl?.Find("Focus"))?.SceneObject.SetActive(focused);
        ctrl?.Find("Deactive")?.SceneObject.SetActive(!focused);
    }
}
