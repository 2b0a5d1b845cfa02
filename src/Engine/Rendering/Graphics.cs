/*
 * Records a frame's drawing as a list of commands instead of drawing at once. BeginFrame empties
 * the list, then RenderCameras sends each camera through Render and Draw, which fill a view by
 * Gather and append commands that refer to it. A camera that starts a picture and has image
 * effects or high range takes a detour through temporary targets; others draw straight into their
 * target. Views and targets are reused, which works because the commands are executed in the order
 * they were added.
 */
namespace Engine;

/// <summary>
/// Collects a frame's drawing as data: each camera's sorted draw list, and full-screen passes. The back end executes
/// them. Without one, cameras draw only on request.
/// </summary>
public sealed partial class Graphics
{
    /// <summary>
    /// List.Sort doesn't keep the order of equal items, so cameras of equal depth are told apart by
    /// creation number. Otherwise their order could change between frames.
    /// </summary>
    private static readonly Comparison<Camera> ByDepth = static (a, b) =>
        a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.CreationNumber.CompareTo(b.CreationNumber);

    private readonly World world;
    private readonly Roster<Renderer> renderers = new();
    private readonly Roster<PointLight> lights = new();
    private readonly Roster<Camera> cameras = new();
    private readonly List<Camera> camerasByDepth = [];
    private readonly List<FrameCommand> commands = [];
    private readonly List<CameraView> views = [];
    /// <summary>
    /// How many of the views belong to this frame; those beyond it are left over for reuse.
    /// </summary>
    private int viewCount;
    /// <summary>
    /// Starts far in the past, so that IsDrawing is false until a camera has drawn.
    /// </summary>
    private int lastDrawn = int.MinValue / 2;
    private bool hasDrawListeners;

    internal Graphics(World world) => this.world = world;

    /// <summary>The drawing commands of this frame so far, in order.</summary>
    public IReadOnlyList<FrameCommand> Commands => commands;

    /// <summary>The cameras' pictures of this frame so far, in drawing order.</summary>
    public IEnumerable<CameraView> Views => views.Take(viewCount);

    /// <summary>A camera has drawn in this frame or the last. Without a window they draw on request only.</summary>
    internal bool IsDrawing => lastDrawn >= world.Clock.FrameCount - 1;

    /// <summary>Renders all enabled cameras that aren't covered, by rising depth.</summary>
    public void RenderCameras()
    {
        // Comes first, since it draws waiting cameras whose pictures the running ones must cover.
        BeginRehearsal();
        camerasByDepth.Clear();
        // Sorts and walks a copy, because listeners may add or stop cameras during the loop.
        camerasByDepth.AddRange(cameras.Running);
        camerasByDepth.Sort(ByDepth);
        foreach (Camera camera in camerasByDepth)
        {
            // Checked again here, as an earlier camera's listeners may have stopped or destroyed
            // this one. A destroyed cover counts as none.
            if (camera.IsRunning && !camera.IsDestroyed && camera.Cover.OrNone() is not { IsRunning: true })
                Render(camera);
        }
        EndRehearsal();
    }

    internal void Add(Component component)
    {
        // Once true it stays true. Until then TellListeners can skip its walk over all renderers.
        hasDrawListeners |= component is IDrawListener;
        switch (component)
        {
            case Renderer renderer:
                renderers.Add(renderer);
                break;
            case Camera camera:
                cameras.Add(camera);
                break;
            case PointLight light:
                lights.Add(light);
                break;
        }
    }

    /// <summary>Removes disabled components from the lists. Without a window no drawing does that.</summary>
    internal void ForgetStopped()
    {
        renderers.Prune();
        cameras.Prune();
        lights.Prune();
    }

    /// <summary>
    /// Must run before the frame's first drawing. Resetting the counts hands last frame's views and
    /// blit values out again, so its commands must not be used after this.
    /// </summary>
    internal void BeginFrame()
    {
        commands.Clear();
        viewCount = 0;
        blitCount = 0;
        ForgetIdleTargets();
    }

    internal bool Render(Camera camera)
    {
        CallListeners(camera, static (it, camera) => ((ICameraListener)it).OnBeforeRender(camera));
        // The closing calls are made even if drawing throws, so listeners can rely on them to undo
        // what they set up before.
        try
        {
            return Draw(camera);
        }
        finally
        {
            CallListeners(camera, static (it, camera) => ((ICameraListener)it).OnAfterRender(camera));
        }
    }

    /// <summary>
    /// Returns whether the view got any pieces. An area under one pixel adds no command and doesn't
    /// count as drawing for IsDrawing.
    /// </summary>
    private bool Draw(Camera camera)
    {
        Rect area = camera.PixelRect;
        if (area.width < 1f || area.height < 1f)
            return false;
        lastDrawn = world.Clock.FrameCount;
        CameraView view = TakeView();
        view.Begin(camera, world.RenderSettings);
        Gather(view);
        // A camera that doesn't clear adds to what its target already holds, so it can't start
        // from a separate picture.
        if (StartsPicture(camera) && (IsHighRange(camera) || HasEffects(camera, static _ => true)))
            RenderPicture(camera, view, area);
        else
            Draw(view, camera.Target, area);
        return view.Pieces.Count > 0;
    }

    /// <summary>Draws into a temporary target, applies the image effects and copies the result.</summary>
    private void RenderPicture(Camera camera, CameraView view, Rect area)
    {
        // The temporary target holds only the camera's own area, so drawing starts at its corner.
        // Fractions are cut off: 640.7 becomes 640.
        var size = new Rect(0f, 0f, (int)area.width, (int)area.height);
        view.IsHighRange = IsHighRange(camera);
        RenderTarget picture = TakeTemporary(
            (int)area.width,
            (int)area.height,
            isHighRange: view.IsHighRange,
            samples: camera.AllowsMultisampling ? Samples : 1
        );
        Draw(view, picture, size);
        picture = ApplyEffects(camera, picture);
        commands.Add(
            new(view.IsHighRange ? FrameCommandKind.Develop : FrameCommandKind.Blit, picture, camera.Target)
            {
                Area = InWindow(camera.Target, area),
                HasGlow = HasEffects(camera, static effect => effect.BringsGlow),
            }
        );
        // Released before the back end has read it. That works because a later user's commands
        // come after this copy in the list.
        ReleaseTemporary(picture);
    }

    private void Draw(CameraView view, RenderTarget? target, Rect area)
    {
        area = InWindow(target, area);
        view.Target = target;
        view.Area = area;
        // Only ever switches on, so the value set by RenderPicture survives.
        view.IsHighRange |= target is { IsHighRange: true };
        commands.Add(new(FrameCommandKind.Draw, null, target) { View = view, Area = area });
    }

    /// <summary>Screen areas move up by the height of the window's bar, if it has one.</summary>
    private Rect InWindow(RenderTarget? target, Rect area) =>
        target == null ? area with { y = area.y + world.Screen.BarHeight } : area;

    private static bool StartsPicture(Camera camera) => camera.Clear is CameraClear.Skybox or CameraClear.Color;

    /// <summary>
    /// A camera whose target is itself high range gets false here, so its colours reach that target
    /// without being developed.
    /// </summary>
    private static bool IsHighRange(Camera camera) =>
        camera.AllowsHighRange && !camera.IsOrthographic && camera.Target is not { IsHighRange: true };

    private static void CallListeners(Camera camera, Action<Component, Camera> call)
    {
        IReadOnlyList<Component> components = camera.SceneObject.Components;
        // Goes by index and reads the count anew, since a listener may change the components,
        // which would break a foreach.
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is ICameraListener && components[i].IsRunning)
                Guard.Run(components[i], camera, call);
        }
    }

    private static bool HasEffects(Camera camera, Func<IImageEffect, bool> isMeant)
    {
        IReadOnlyList<Component> components = camera.SceneObject.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is IImageEffect effect && components[i].IsRunning && isMeant(effect))
                return true;
        }
        return false;
    }

    /// <summary>
    /// Each effect reads the previous result and writes a new target. The old one is released only
    /// after that, so source and target differ. With three effects, the third can get back the
    /// target that the first one filled.
    /// </summary>
    private RenderTarget ApplyEffects(Camera camera, RenderTarget picture)
    {
        IReadOnlyList<Component> components = camera.SceneObject.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not IImageEffect effect || !components[i].IsRunning)
                continue;
            RenderTarget next = TakeTemporary(picture.Width, picture.Height, false, picture.IsHighRange);
            try
            {
                effect.OnImage(this, picture, next);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, components[i].ToString());
                // Passes the picture on unchanged, covering whatever the failed effect had drawn,
                // so that later effects still get a full picture.
                Blit(picture, next);
            }
            ReleaseTemporary(picture);
            picture = next;
        }
        return picture;
    }

    /// <summary>
    /// Adds a view only when all are taken. Counting up at once gives nested drawing, started by a
    /// listener, a view of its own.
    /// </summary>
    private CameraView TakeView()
    {
        if (viewCount == views.Count)
            views.Add(new());
        return views[viewCount++];
    }
}
