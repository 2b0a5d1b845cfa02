using Engine;
using Lua;

/// <summary>Tells the scripts which link of a text was clicked.</summary>
public class HTMLManager : Component
{
    private FunctionHandle? onLinkClickedFunc;

    public void SetLinkListener(FunctionHandle? func) => onLinkClickedFunc = func;

    public void ClearLinkListener() => onLinkClickedFunc = null;

    public void OnLinkClicked(string link) => onLinkClickedFunc?.Call(link);
}
