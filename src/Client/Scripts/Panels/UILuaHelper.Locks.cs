using Engine;

// Click sounds, locks and reminders on widgets.
public static partial class UILuaHelper
{
    /// <summary>The name of the sign on a locked widget.</summary>
    public const string FunctionLockName = "FunctionLock";

    private const string ReminderName = "Reminder";
    private const int PlusDepth = 2;
    private const int ReminderPadding = 2;

    /// <summary>Gives an object the click sound of a button, unless it is one.</summary>
    public static void AddButtonSoundSafe(EngineObject? obj)
    {
        if (obj.Whole() is { } item && item.GetComponent<Button>() == null)
            item.GivePart<ButtonSound>();
    }

    /// <summary>Gives an object the click sound of a tab.</summary>
    public static void AddTabComponentSafe(EngineObject? obj) => obj.Whole()?.GivePart<Tab>();

    /// <summary>Adds a sign to a widget that can't be used yet, or returns the one that it has.</summary>
    /// <param name="lockName">A template below <see cref="UIGlobalSettings.FunctionOptions.functionLockRoot"/>.</param>
    public static SceneObject? AddFunctionLock(EngineObject? target, string? lockName)
    {
        if (target.Whole() is not { } locked)
            return null;
        if (locked.FindChild(FunctionLockName) is { } known)
            return known;
        if (FindLock(lockName) is not { } template)
            return null;
        SceneObject sign = template.Copy();
        sign.Name = FunctionLockName;
        sign.Transform.AttachToParent(locked.Transform);
        PutIntoPanel(sign, locked);
        if (sign.FindChild("Mask") is { } mask)
            SetAnchor(mask, locked, 0, 0, 0, 0);
        return sign;
    }

    public static void EnableReminder(EngineObject? root, bool enabled) =>
        EnableReminder(root, enabled, 0, ReminderPadding, ReminderPadding);

    /// <summary>Shows or hides the sign that there is something new, in a widget's upper right corner.</summary>
    /// <param name="depthDiff">Depth above the widget's; 0 puts the sign above all that the widget contains.</param>
    public static void EnableReminder(EngineObject? root, bool enabled, int depthDiff, int paddingX, int paddingY)
    {
        if (root.Whole() is not { } item)
            return;
        SceneObject? sign = item.FindChild(ReminderName);
        if (enabled && sign == null && UIGlobalSettings.Looks.reminderSetting.prefab.OrNone() is { } template)
        {
            sign = template.Copy(item.Transform);
            sign.Name = template.Name;
            if (item.GetComponent<Widget>() is { } widget && sign.GetComponent<Widget>() is { } badge)
                PutIntoCorner(badge, widget, depthDiff, new(paddingX, paddingY));
        }
        sign?.SetActive(enabled);
    }

    private static SceneObject? FindLock(string? lockName)
    {
        if (string.IsNullOrEmpty(lockName))
        {
            Log.Warning("Cannot add function lock with empty lockName");
            return null;
        }
        if (UIGlobalSettings.Instance?.functionOptions.functionLockRoot.OrNone() is not { } root)
        {
            Log.Warning("FunctionLockRoot is not been set in UIGlobalSettings");
            return null;
        }
        if (root.FindChild(lockName) is { } found)
            return found;
        Log.Warning($"Cannot find function lock: {lockName}");
        return null;
    }

    private static void PutIntoPanel(SceneObject sign, SceneObject locked)
    {
        Panel? panel = SceneObjects.GetComponentInParent<Panel>(locked, includeInactive: true);
        sign.SetLayerIncludeChildren((panel?.SceneObject ?? locked).Layer);
        if (panel == null)
            Log.Warning($"Cannot find panel in any parent of : {locked.Name}");
        else if (sign.GetComponent<Panel>() is { } own)
            own.Depth = panel.Depth + PlusDepth;
    }

    private static void PutIntoCorner(Widget badge, Widget widget, int depthDiff, Vector2 padding)
    {
        badge.Pivot = Pivot.TopRight;
        badge.Transform.LocalPosition = new Vector2(widget.Area.XMax, widget.Area.YMax) - padding;
        badge.Depth = depthDiff != 0 ? widget.Depth + depthDiff : GetMaxDepthInChildren(widget) + 1;
    }
}
