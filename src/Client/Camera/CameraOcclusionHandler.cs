using Engine;

/// <summary>Fades objects that stand between the camera and its target.</summary>
public class CameraOcclusionHandler : Component, IShaderChanger
{
    /// <summary>Replaces the shader of an object's materials with a transparent one.</summary>
    public class OcclusionOperator : RendererHolder.RendererOperator
    {
        private Shader? shader;

        /// <param name="args">The shader.</param>
        public override void HandleSetupArgs(object?[] args) => shader = args.FirstOrDefault() as Shader;

        public override bool IsValidRenderer(Renderer renderer) => true;

        public override void SetupMaterial(Material material)
        {
            if (shader.IsAlive())
                material.Shader = shader;
        }

        /// <param name="a">The opacity.</param>
        public void Update(float a)
        {
            foreach (Material material in materials)
                material.Color = material.Color with { a = a };
        }
    }

    /// <summary>An object that hides the target, or that is fading back to its normal look.</summary>
    public class HandleingObject(Collider obj, OcclusionOperator? occOp, float destAlpha, float fadeTime)
    {
        private bool handling;
        private float curTime;
        private float curAlpha;

        public Collider? obj { get; set; } = obj;

        public void SetHandling(bool b) => handling = b;

        public void Update(float delta)
        {
            if (occOp == null)
                return;
            float share = handling ? 1f : 0f;
            if (fadeTime > 0f)
            {
                curTime = MathF.Max(0f, MathF.Min(curTime + (handling ? delta : -delta), fadeTime));
                share = curTime / fadeTime;
            }
            curAlpha = Mathf.Lerp(1f, destAlpha, share);
            occOp.Update(curAlpha);
        }

        /// <summary>Restores the original materials once the object is opaque again; true if it did.</summary>
        public bool TryRelease()
        {
            if (handling || occOp != null && curAlpha < 1f)
                return false;
            Release();
            return true;
        }

        /// <summary>Restores the original materials at once.</summary>
        public void Release()
        {
            occOp?.Release();
            obj = null;
        }
    }

    /// <summary>In frames. Fades take as many times longer, since each update counts one frame's time.</summary>
    private const int UpdateInterval = 5;

    private readonly List<HandleingObject> handlingObjects = [];
    private readonly List<RayHit> hits = [];
    private int times;
    private Remembered<Transform> watched;

    public Shader? shader;
    public Shader? characterShader;

    /// <summary>The opacity of objects that hide the target.</summary>
    public float destAlpha = 0.5f;
    public float smoothTime = 0.3f;

    /// <summary>The height above the target's position at which the ray ends.</summary>
    public float heightOffset;

    public LayerMask handleLayer;

    [NotData]
    public Transform? target
    {
        get => watched.OrNone();
        set => watched = value;
    }

    public void SetTarget(Transform? target) => this.target = target;

    public IEnumerable<(Renderer, Shader?)> FindLaterShaders() =>
        from collider in World.FindAll<Collider>(includeInactive: true)
        where handleLayer.Contains(collider.SceneObject.Layer)
        from renderer in collider.SceneObject.GetComponentsInChildren<Renderer>(includeInactive: true)
        select (renderer, ShaderFor(collider));

    protected override void OnCreated()
    {
        shader ??= World.Assets.Find<Shader>("Custom/OcclusionTransparent");
        characterShader ??= World.Assets.Find<Shader>("Custom/OcclusionTransparentCharacter");
    }

    protected override void OnFrame()
    {
        if (!target.IsAlive() || ++times % UpdateInterval != 0)
            return;
        foreach (HandleingObject handled in handlingObjects)
        {
            handled.Update(World.Clock.Delta);
            handled.SetHandling(false);
        }
        if (Detect(target.Position + Vector3.Up * heightOffset))
            handlingObjects.RemoveAll(static handled => handled.TryRelease());
    }

    /// <summary>Another camera, such as the one that shows the winner, sees everything as it is.</summary>
    protected override void OnDisabled()
    {
        foreach (HandleingObject handled in handlingObjects)
            handled.Release();
        handlingObjects.Clear();
    }

    /// <returns>False if the camera is exactly at the target.</returns>
    private bool Detect(Vector3 aim)
    {
        Vector3 from = Transform.Position;
        Vector3 way = aim - from;
        if (way == Vector3.Zero)
            return false;
        World.Physics.RaycastAll(new(from, way.Normalized), hits, way.Magnitude, handleLayer);
        foreach (RayHit hit in hits)
            Find(hit.Collider).SetHandling(true);
        return true;
    }

    private Shader? ShaderFor(Collider collider) =>
        collider.GetComponent<Character>() != null ? characterShader : shader;

    private HandleingObject Find(Collider collider)
    {
        foreach (HandleingObject handled in handlingObjects)
        {
            if (handled.obj == collider)
                return handled;
        }
        int priority = (GameGlobalSettings.Instance?.rendererOperatorPriority ?? new()).occlusionOperator;
        OcclusionOperator? occOp = collider
            .SceneObject.GetOrAddComponent<RendererHolder>()
            .BuildOperator<OcclusionOperator>(priority, [ShaderFor(collider)]);
        var found = new HandleingObject(collider, occOp, destAlpha, smoothTime);
        handlingObjects.Add(found);
        return found;
    }
}
