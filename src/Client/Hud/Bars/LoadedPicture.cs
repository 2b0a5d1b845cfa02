using Engine;
using KvPackSystem;

/// <summary>A widget for pictures that have to be loaded first. Until then, and without one, its place stays empty.</summary>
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
                // An answer may come late, after that of a later request.
                if (request != lastRequest || !widget.IsAlive() || !loaded.IsAlive())
                    return;
                widget.Texture = loaded.GetComponent<TextureWidget>()?.MainTexture;
                widget.Enabled = true;
            }
        );
    }
}
