/// <summary>Something that a worker of the scripts' framework tells.</summary>
public class NotiData(string name, object? param)
{
    public string evName = name;
    public object? evParam = param;
}
