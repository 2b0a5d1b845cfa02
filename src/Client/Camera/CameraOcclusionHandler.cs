using Engine;

/// <summary>Fades what stands between the camera and whom it follows.</summary>
public class CameraOcclusionHandler : Component
{
    /// <summary>Draws a thing so that one sees through it.</summary>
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

        /// <param name="a">How much is left to see.</param>
        public void Update(float a)
        {
            foreach (Material material in materials)
                material.Color = material.Color with { a = a };
        }
    }

    /// <summary>Something in the way, or on its way back from that.</summary>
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

        /// <summary>Gives a thing its own look back; true once it has that again.</summary>
        public bool TryRelease()
        {
            if (handling || occOp != null && curAlpha < 1f)
                return false;
            occOp?.Release();
            obj = null;
            return true;
        }
    }

    /// <summary>In frames. A fade takes that much longer, since it counts only these.</summary>
    private const int UpdateInterval = 5;

    private readonly List<HandleingObject> handlingObjects = [];
    private readonly List<RayHit> hits = [];
    private int times;

    public Shader? shader;
    public Shader? characterShader;

    /// <summary>How much of what hides the player is left to see.</summary>
    public float destAlpha = 0.5f;
    public float smoothTime = 0.3f;

    /// <summary>Looks so far above the target's place.</summary>
    public float heightOffset;

    public LayerMask handleLayer;

    [NotData]
    public Transform? target { get; set; }

    public void SetTarget(Transform? target) => this.target = target;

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

    /// <returns>False for no way to look along.</returns>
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

    private HandleingObject Find(Collider collider)
    {
        foreach (HandleingObject handled in handlingObjects)
        {
            if (handled.obj == collider)
                return handled;
        }
        Shader? look = collider.GetComponent<Character>() != null ? characterShader : shader;
        int priority = (GameGlobalSettings.Instance?.rendererOperatorPriority ?? new()).occlusionOperator;
        OcclusionOperator? occOp = collider
            .SceneObject.GetOrAddComponent<RendererHolder>()
            .BuildOperator<OcclusionOperator>(priority, [look]);
        var found = new HandleingObject(collider, occOp, destAlpha, smoothTime);
        handlingObjects.Add(found);
        return found;
    }
}
