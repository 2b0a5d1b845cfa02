using Engine;
using KvPackSystem;

/// <summary>A widget whose picture is loaded on demand. It is hidden while it has no picture.</summary>
public sealed class LoadedPicture(TextureWidget widget)
{
    private int lastRequest;

    public void Show(string name)
    {
        widget.Enabled = false;
        int request = ++lastRequest;
        if (name == "")
            return;
        ResourceManager.Instance.LoadUITexture(
            name,
            loaded =>
            {
                // Ignores results of earlier requests, which may arrive later.
                if (request != lastRequest || !widget.IsAlive() || !loaded.IsAlive())
                    return;
                widget.Texture = loaded.GetComponent<TextureWidget>()?.MainTexture;
                widget.Enabled = true;
            }
        );
    }
}
