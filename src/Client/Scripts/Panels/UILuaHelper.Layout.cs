using Engine;

// Positions and order of widgets.
public static partial class UILuaHelper
{
    /// <summary>Anchors a widget's edges to another object, at distances in units.</summary>
    public static void SetAnchor(EngineObject? self, EngineObject? target, int left, int bottom, int right, int top) =>
        self.Part<Widget>()?.SetAnchor(target.Whole(), left, bottom, right, top);

    /// <summary>Scripts call it; there is nothing to do.</summary>
    public static void FullAnchorToOwnerPanel(EngineObject? widgetRoot) { }

    public static void SetPanelClipHeight(EngineObject? obj, float height)
    {
        if (obj.Part<Panel>() is { } panel)
            panel.ClipRegion = panel.ClipRegion with { w = height };
    }

    /// <summary>The nearest scroll view on the object or above it.</summary>
    public static ScrollView? GetParentScrollView(EngineObject? obj) =>
        obj.Whole() is { } item ? SceneObjects.GetComponentInParent<ScrollView>(item, includeInactive: true) : null;

    /// <summary>The highest depth among the widgets on an object and below it; at least 0.</summary>
    public static int GetMaxDepthInChildren(EngineObject? root) =>
        (root.Whole()?.GetComponentsInChildren<Widget>() ?? []).Select(static widget => widget.Depth).Append(0).Max();

    /// <summary>Scrolls a list so that one of its elements is visible.</summary>
    /// <param name="svObj">The object with the scroll view.</param>
    /// <param name="sizeObj">The object whose widget spans the whole content.</param>
    /// <param name="targetObj">The element.</param>
    /// <param name="threshold">Within this share of the whole from either end, the list scrolls to that end.</param>
    public static void EnsureVisibleInScrollView(
        EngineObject? svObj,
        EngineObject? sizeObj,
        EngineObject? targetObj,
        float threshold
    )
    {
        if (svObj.Part<ScrollView>() is not { } view || sizeObj.Part<Widget>() is not { } whole)
            return;
        if (targetObj.Whole() is not { } target)
            return;
        Vector3 place = whole.Transform.InverseTransformPoint(target.Transform.Position);
        float x = view.Movement == ScrollMovement.Vertical ? 0f : ShareOf(place.x, whole.Width);
        float y = view.Movement == ScrollMovement.Horizontal ? 0f : ShareOf(place.y, whole.Height);
        view.SetDragAmount(x, y, updatesBars: false);

        float ShareOf(float along, int size)
        {
            float share = (along + size * 0.5f) / size;
            return share - threshold <= 0f ? 0f
                : share + threshold >= 1f ? 1f
                : share;
        }
    }

    public static SceneObject? MoveObjectAsLastChild(EngineObject? obj)
    {
        SceneObject? item = obj.Whole();
        item?.Transform.SiblingIndex = int.MaxValue;
        return item;
    }

    /// <summary>Moves the first active child to the end, such as the front card of a pile.</summary>
    public static SceneObject? MoveFirstActiveChildToEnd(EngineObject? obj)
    {
        if (obj.Whole() is not { Transform.ChildCount: > 0 } parent)
            return null;
        Transform[] children = Tarvex.LuaHelper.GetAllChild(parent);
        return MoveObjectAsLastChild(
            Array.Find(children, static child => child.SceneObject.ActiveSelf) ?? children[^1]
        );
    }

    public static Vector3 GetUIObjectLocalPosition(EngineObject? obj) =>
        obj.Whole()?.Transform.GetLocalPositionByWorld() ?? Vector3.Zero;

    /// <summary>Adds a copy to the battle's display, among the floating names and numbers.</summary>
    public static SceneObject? AddHUDChild(EngineObject? template) =>
        template.Whole() is { } item && World.Current.Ui.HudRoot is { } root
            ? World.Current.Ui.AddChild(root, item)
            : null;

    /// <summary>Gives an object the position, rotation and scale of another one.</summary>
    public static void SyncTransform(EngineObject? src, EngineObject? dest)
    {
        if (src.Whole() is { } from && dest.Whole() is { } to)
            to.Transform.CopyFrom(from.Transform);
    }

    public static void SyncLayer(EngineObject? src, EngineObject? dest)
    {
        if (src.Whole() is { } from)
            dest.Whole()?.SetLayerIncludeChildren(from.Layer);
    }

    public static void AttachToParent(EngineObject? self, EngineObject? parent, int scaleMode)
    {
        if (self.Whole() is { } item && parent.Whole() is { } holder)
            item.Transform.AttachToParent(holder.Transform, (AttachScaleMode)scaleMode);
    }

    /// <param name="uiOffset">In the follower's own units and along its axes.</param>
    public static void AddFollower(EngineObject? self, EngineObject? target, Vector3 uiOffset)
    {
        if (self.Whole() is not { } item || target.Whole() is not { } followed)
            return;
        var follower = item.GivePart<Follower>();
        follower.Enabled = true;
        follower.ResetTarget(followed.Transform, Vector3.Scale(item.Transform.LossyScale, uiOffset));
    }

    public static void DisableFollower(EngineObject? self) => self.Part<Follower>()?.Enabled = false;
}
