/// <summary>A file without a callback, for other rooms: its user waits for it as a coroutine.</summary>
public class WWWFile(string path) : WebRequestFile(path)
{
    public override void LoadFile(Action<string?, string>? loadedCB) => base.LoadFile(null);
}
