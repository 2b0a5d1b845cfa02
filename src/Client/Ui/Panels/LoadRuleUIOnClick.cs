using Engine;

/// <summary>Opens a page of rules when its object is clicked.</summary>
public class LoadRuleUIOnClick : Component
{
    public string ruleID = "";

    private void OnClick()
    {
        if (ruleID != "")
            LuaFunctionHelper.OpenRuleUI?.Invoke(ruleID);
    }
}
