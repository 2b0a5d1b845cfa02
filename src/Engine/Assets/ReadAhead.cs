using System.Text.Json;

namespace Engine;

/// <summary>
/// Reads files in the background, with all that they name and what these name in turn, so that whoever builds something
/// of them needn't wait for the disk. What nobody took by the end is forgotten.
/// </summary>
/// <param name="files">Those that may be needed.</param>
internal sealed class ReadAhead(IEnumerable<AssetFile> files) : IDisposable
{
    private readonly ILookup<string, AssetFile> byName = files.ToLookup(file => file.Name);
    private readonly HashSet<AssetFile> known = [];
    private readonly Queue<AssetFile> waiting = new();

    /// <param name="first">Where it begins.</param>
    /// <param name="progress">Hears on the thread that reads how far it is, from 0 to 1.</param>
    public Task Read(AssetFile first, Action<float>? progress = null) =>
        Task.Run(() =>
        {
            Add(first);
            float share = 0f;
            for (int read = 1; waiting.TryDequeue(out AssetFile? file); read++)
            {
                if (file.TryReadAhead() is { } bytes && file.IsData)
                    AddNamed(bytes);
                // Whatever a file names makes the rest longer, but never what was told before.
                share = MathF.Max(share, (float)read / (read + waiting.Count));
                progress?.Invoke(share);
            }
        });

    public void Dispose()
    {
        foreach (AssetFile file in known)
            file.ForgetBytes();
    }

    private void Add(AssetFile file)
    {
        if (known.Add(file))
            waiting.Enqueue(file);
    }

    /// <summary>Any text may be a name; what isn't one finds no file.</summary>
    private void AddNamed(byte[] json)
    {
        try
        {
            var reader = new Utf8JsonReader(
                json,
                new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true }
            );
            while (reader.Read())
            {
                if (reader.TokenType != JsonTokenType.String)
                    continue;
                foreach (AssetFile file in byName[reader.GetString()!])
                    Add(file);
            }
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException)
        {
            // Who builds something of it tells what is wrong.
        }
    }
}
