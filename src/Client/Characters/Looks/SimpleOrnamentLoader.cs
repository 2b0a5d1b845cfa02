using Engine;

/// <summary>Hangs ornaments on a character when it is made.</summary>
public class SimpleOrnamentLoader : Component
{
    /// <summary>An ornament and its place.</summary>
    [Data]
    public class OrnamentInfo
    {
        /// <summary>The template of the ornament.</summary>
        public SceneObject? ornament;

        /// <summary>Where it hangs; without it on this object.</summary>
        public Transform? root;
    }

    public OrnamentInfo[] ornaments = [new()];

    public void LoadOrnament(OrnamentInfo info)
    {
        if (!info.ornament.IsAlive())
            return;
        SceneObject ornament = info.ornament.Copy();
        ornament.Transform.AttachToParent(info.root.OrNone() ?? Transform);
        if (ornament.GetComponentInChildren<Renderer>() != null)
            GetComponent<Character>()?.OnRendererUpdated();
    }

    protected override void OnCreated() => Array.ForEach(ornaments, LoadOrnament);
}
