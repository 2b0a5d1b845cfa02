namespace KvPackSystem;

/// <summary>The format of a configuration file.</summary>
public enum ConfigFileType
{
    Csv,
    Json,
    Txt,
}
