/// <summary>A file for those who wait for it themselves: nobody is called when it is there.</summary>
public class WWWFile(string path) : WebRequestFile(path)
{
    public override void LoadFile(Action<string?, string>? loadedCB) => base.LoadFile(null);
}
