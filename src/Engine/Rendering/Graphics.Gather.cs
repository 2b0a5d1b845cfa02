/*
 * Turns what one camera can see into a view's lists of draw items, shadow casters and lights.
 * Gather runs each time a camera draws, and its steps depend on each other: listeners may still
 * change the scene, so they go first, and the visible renderers must be known before shadows can
 * be fitted around them. Shadows in turn decide which unseen renderers still count. GatherSeen and
 * GatherUnseenCasters share the view's Seen flags, which match the renderer list index by index.
 */
namespace Engine;

public sealed partial class Graphics
{
    private static readonly Mesh SkyMesh = new("Sky") { SubMeshes = [new(0, 3)] };

    /// <summary>
    /// Made when a view first needs it and dropped by ForgetAssets, so that the next use looks the
    /// shader up again.
    /// </summary>
    private Material? plainSky;

    /// <summary>Fills a view with what its camera sees, in drawing order.</summary>
    private void Gather(CameraView view)
    {
        var frustum = new Frustum(view.Projection * view.WorldToCamera);
        TellListeners(view, frustum);
        // Read only after the listeners have run, so their changes count. While waiting cameras
        // are rehearsed the list is empty, but the sky is still added.
        List<Renderer> all = isWithoutScene ? [] : renderers.Running;
        Bounds content = GatherSeen(view, all, frustum);
        AddSky(view);
        AddRehearsed(view);
        view.Pieces.Sort(view.WorldToCamera);

        RenderSettings settings = world.RenderSettings;
        if (HasShadows && settings.ShadowStrength > 0f && ShowsShadows(view))
            view.WorldToShadow = SunShadow.Fit(view, content, settings);
        if (view.WorldToShadow is { } worldToShadow)
            GatherUnseenCasters(view, all, new(worldToShadow));
        GatherLights(view, frustum);
    }

    /// <summary>
    /// Listeners may change anything, even render other cameras, so they are collected first and called before the view
    /// is filled.
    /// </summary>
    private void TellListeners(CameraView view, in Frustum frustum)
    {
        if (!hasDrawListeners)
            return;
        view.Listeners.Clear();
        // Skips neighbouring renderers of one object, so its listeners aren't collected twice in a
        // row. It is set only after the tests pass: an object whose first renderer is out of view
        // can still qualify through its second.
        SceneObject? last = null;
        foreach (Renderer renderer in renderers.Running)
        {
            if (renderer.SceneObject == last || !IsShown(renderer, view.Camera) || !frustum.Touches(renderer.Bounds))
                continue;
            last = renderer.SceneObject;
            for (int i = 0; i < last.Components.Count; i++)
            {
                if (last.Components[i] is IDrawListener)
                    view.Listeners.Add(last.Components[i]);
            }
        }
        // The list belongs to this view. A listener that renders another camera takes another
        // view, so the loop's own list stays unchanged.
        foreach (Component listener in view.Listeners)
        {
            // Tested at the call, not when collecting, because an earlier listener may have
            // stopped this one.
            if (listener.IsRunning)
                Guard.Run(listener, view.Camera, static (it, camera) => ((IDrawListener)it).OnBeforeDraw(camera));
        }
    }

    /// <summary>Adds the visible renderers and returns the box around them.</summary>
    private Bounds GatherSeen(CameraView view, List<Renderer> all, in Frustum frustum)
    {
        view.Seen.Clear();
        // The corners start inverted, so the first visible box replaces both. If nothing is seen
        // they stay inverted.
        Vector3 min = Vector3.One * float.MaxValue;
        Vector3 max = Vector3.One * float.MinValue;
        for (int i = 0; i < all.Count; i++)
        {
            Renderer renderer = all[i];
            bool seen = false;
            if (IsShown(renderer, view.Camera))
            {
                Bounds bounds = renderer.Bounds;
                seen = frustum.Touches(bounds);
                if (seen)
                {
                    renderer.AddTo(view.Pieces);
                    renderer.SeenInFrame = world.Clock.FrameCount;
                    min = Vector3.Min(min, bounds.Min);
                    max = Vector3.Max(max, bounds.Max);
                }
            }
            // Hidden renderers get a flag too, or the indices would no longer match the renderer
            // list.
            view.Seen.Add(seen);
        }
        return Bounds.MinMax(min, max);
    }

    /// <summary>
    /// Adds casters outside the camera's view whose shadows may still fall into it. The list must
    /// be the one GatherSeen walked, in the same order.
    /// </summary>
    private static void GatherUnseenCasters(CameraView view, List<Renderer> all, in Frustum sun)
    {
        for (int i = 0; i < view.Seen.Count; i++)
        {
            Renderer renderer = all[i];
            if (!view.Seen[i] && renderer.CastsShadows && IsShown(renderer, view.Camera))
            {
                if (sun.TouchesOrPrecedes(renderer.Bounds))
                    renderer.AddTo(view.UnseenCasters);
            }
        }
        view.UnseenCasters.Sort(view.WorldToCamera);
    }

    private void GatherLights(CameraView view, in Frustum frustum)
    {
        foreach (PointLight light in lights.Running)
        {
            Vector3 place = light.Transform.Position;
            if (light.IsDestroyed || light.Intensity <= 0f || light.Range <= 0f)
                continue;
            if (!frustum.Touches(new(place, Vector3.One * light.Range)))
                continue;
            // Near, strong and wide lights weigh more: range 10 and intensity 2 give 20 / (1 + 4)
            // = 4 at distance 4, and 20 at the eye itself. The 1 prevents a division by zero.
            float weight = light.Range * light.Intensity / (1f + Vector3.Distance(place, view.Eye));
            view.Consider(new(place, light.Range, light.Color, light.Intensity, weight));
        }
    }

    private void AddSky(CameraView view)
    {
        if (view.Clear != CameraClear.Skybox || view.ReplacementShader != null)
            return;
        // The camera's own sky wins over the scene's. OrNone turns a destroyed material into null,
        // so that the next choice applies.
        Material sky = view.Camera.Sky.OrNone() ?? world.RenderSettings.Sky.OrNone() ?? (plainSky ??= MakePlainSky());
        view.Pieces.Add(
            new()
            {
                Mesh = SkyMesh,
                Material = sky,
                World = Matrix4x4.Identity,
                Queue = sky.RenderQueue,
            }
        );
    }

    private Material MakePlainSky() => new(FindShader("Sky/Gradient"), "Plain sky");

    /// <summary>
    /// Shifts the layer's bit to the lowest place: with mask 8, layer 3 gives 1 and is shown, while
    /// layer 2 gives 2, whose lowest bit is 0.
    /// </summary>
    private static bool IsShown(Renderer renderer, Camera camera) =>
        !renderer.IsDestroyed && (camera.CullingMask >> renderer.SceneObject.Layer & 1) != 0;

    /// <summary>
    /// Spares the shadow work when no piece could show a shadow. A replacement shader stands for
    /// all pieces, so one that isn't a surface shader rules shadows out.
    /// </summary>
    private static bool ShowsShadows(CameraView view)
    {
        foreach (ref readonly DrawItem item in view.Pieces.Items)
        {
            Shader shader = view.ReplacementShader ?? item.Material.Shader;
            if (item.ReceivesShadows && shader.Kind == ShaderKind.Surface)
                return true;
        }
        return false;
    }
}
