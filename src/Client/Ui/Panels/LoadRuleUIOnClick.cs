using Engine;

/// <summary>Opens the page that explains something.</summary>
public class LoadRuleUIOnClick : Component
{
    public string ruleID = "";

    private void OnClick()
    {
        if (ruleID != "")
            LuaFunctionHelper.OpenRuleUI?.Invoke(ruleID);
    }
}
