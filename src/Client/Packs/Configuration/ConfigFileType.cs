namespace KvPackSystem;

/// <summary>How a configuration file is written.</summary>
public enum ConfigFileType
{
    Csv,
    Json,
    Txt,
}
