using Art;

/// <summary>The pieces that content/art makes, as if each lay in content/ as a file.</summary>
public sealed class ArtFiles : IGenerator
{
    public IEnumerable<(string Path, Func<byte[]> Make)> Files =>
        Gallery
            .Models.Select(static model => (model.Path + ".glb", (Func<byte[]>)(() => GlbWriter.Write(model.Make()))))
            .Concat(Gallery.Files);
}
