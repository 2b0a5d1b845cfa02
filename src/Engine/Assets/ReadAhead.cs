using System.Text.Json;

namespace Engine;

/// <summary>
/// Reads files in the background, and recursively the files that they refer to, so that creating the assets needn't
/// wait for the disk. Bytes that were not used are freed on disposal.
/// </summary>
/// <param name="files">Those that may be needed.</param>
internal sealed class ReadAhead(IEnumerable<AssetFile> files) : IDisposable
{
    private readonly ILookup<string, AssetFile> byName = files.ToLookup(file => file.Name);
    private readonly HashSet<AssetFile> known = [];
    private readonly Queue<AssetFile> waiting = new();

    /// <param name="first">The file to start from.</param>
    /// <param name="progress">Called on the reading thread with the progress, from 0 to 1.</param>
    public Task Read(AssetFile first, Action<float>? progress = null) =>
        Task.Run(() =>
        {
            Add(first);
            float share = 0f;
            for (int read = 1; waiting.TryDequeue(out AssetFile? file); read++)
            {
                if (file.TryReadAhead() is { } bytes && file.IsData)
                    AddNamed(bytes);
                // A file may add others to the queue, which lowers the share; the reported progress never falls.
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

    /// <summary>Queues all files whose names appear as strings in the JSON.</summary>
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
            // Ignored here: loading the asset reports the error.
        }
    }
}
