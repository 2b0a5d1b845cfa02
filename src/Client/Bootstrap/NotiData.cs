/// <summary>A message from a worker of the scripts' framework.</summary>
public class NotiData(string name, object? param)
{
    public string evName = name;
    public object? evParam = param;
}
