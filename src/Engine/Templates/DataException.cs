namespace Engine;

/// <summary>A template, scene or data file is invalid. The message names the file and the position.</summary>
public sealed class DataException(string problem, Exception? cause = null) : Exception(null, cause)
{
    public string File { get; private set; } = "";

    /// <summary>The names from the file's top object down.</summary>
    public string ObjectPath { get; private set; } = "";

    /// <summary>The component and field, and the position within its value.</summary>
    public string Field { get; private set; } = "";

    public string Problem { get; } = problem;

    public override string Message
    {
        get
        {
            string place = string.Join(", ", new[] { ObjectPath, Field.TrimStart('.') }.Where(part => part != ""));
            return string.Join(": ", new[] { File, place, Problem }.Where(part => part != ""));
        }
    }

    // Callers add the position while the exception passes up, from the innermost value outwards.

    internal void AddField(string outer) => Field = outer + Field;

    internal void SetObject(SceneObject item)
    {
        if (ObjectPath == "")
            ObjectPath = item.Path;
    }

    internal void SetFile(string file)
    {
        if (File == "")
            File = file;
    }
}
