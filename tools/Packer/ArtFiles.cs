using Art;

/// <summary>Provides the files that the code in content/art generates, as if they were in content/.</summary>
public sealed class ArtFiles : IGenerator
{
    public IEnumerable<(string Path, Func<byte[]> Make)> Files =>
        Gallery
            .Models.Select(static model => (model.Path + ".glb", (Func<byte[]>)(() => GlbWriter.Write(model.Make()))))
            .Concat(Gallery.Files);
}
