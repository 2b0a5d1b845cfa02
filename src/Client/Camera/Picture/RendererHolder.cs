using Engine;

/// <summary>
/// Holds the renderers of an object and its children with their original materials. One operator at a time can change
/// the materials; releasing it restores the original ones.
/// </summary>
public class RendererHolder : Component
{
    /// <summary>A renderer and its original materials.</summary>
    public class RendererData(Renderer renderer)
    {
        public Renderer renderer { get; set; } = renderer;
        public Material?[] originMaterials { get; set; } = renderer.SharedMaterials;

        /// <summary>
        /// Stores the current materials, which may have changed since creation, for example to flash on hits.
        /// </summary>
        public void Remember()
        {
            if (renderer.IsAlive())
                originMaterials = renderer.SharedMaterials;
        }

        public void Reset() => SetMaterials(originMaterials);

        public void SetMaterials(Material?[] mats)
        {
            if (renderer.IsAlive())
                renderer.SharedMaterials = mats;
        }
    }

    /// <summary>Changes the materials of an object.</summary>
    public abstract class RendererOperator
    {
        /// <summary>The operator's own copies of the materials.</summary>
        protected List<Material> materials { get; } = [];

        public RendererHolder? holder { get; private set; }

        public void Setup(RendererHolder holder, object?[] args)
        {
            this.holder = holder;
            materials.Clear();
            HandleSetupArgs(args);
            foreach (RendererData data in holder.renderers)
            {
                if (data.renderer.IsAlive() && IsValidRenderer(data.renderer))
                    data.SetMaterials([.. data.originMaterials.Select(CopyOf)]);
            }
        }

        public virtual void HandleSetupArgs(object?[] args) { }

        public abstract bool IsValidRenderer(Renderer renderer);

        public abstract void SetupMaterial(Material material);

        /// <summary>Restores the original materials and destroys the copies.</summary>
        public void Release()
        {
            holder?.Release(this);
            materials.ForEach(static copy => copy.Destroy());
            materials.Clear();
        }

        private Material? CopyOf(Material? origin)
        {
            if (!origin.IsAlive())
                return null;
            Material copy = origin.Copy();
            SetupMaterial(copy);
            materials.Add(copy);
            return copy;
        }
    }

    private readonly List<RendererData> renderers = [];
    private RendererOperator? active;
    private int activePriority;

    /// <summary>Whether an operator changes the materials at the moment.</summary>
    internal bool IsChanged => active != null;

    /// <summary>Applies a new operator; null if one with the same or a higher priority is active.</summary>
    public T? BuildOperator<T>(int priority, object?[] args)
        where T : RendererOperator, new()
    {
        if (active != null && activePriority >= priority)
            return null;
        if (active == null)
            renderers.ForEach(static data => data.Remember());
        var built = new T();
        built.Setup(this, args);
        active = built;
        activePriority = priority;
        return built;
    }

    /// <summary>Restores the original materials, unless another operator is active now.</summary>
    public void Release(RendererOperator op)
    {
        if (active != null && active != op)
            return;
        active = null;
        activePriority = 0;
        renderers.ForEach(static data => data.Reset());
    }

    /// <summary>Does something while the renderers have their original materials, which it may replace.</summary>
    internal T UseOriginals<T>(Func<T> use)
    {
        if (active == null)
            return use();
        Material?[][] shown = [.. renderers.Select(static data => data.renderer.SharedMaterials)];
        renderers.ForEach(static data => data.Reset());
        T result = use();
        for (int i = 0; i < shown.Length; i++)
        {
            renderers[i].Remember();
            renderers[i].SetMaterials(shown[i]);
        }
        return result;
    }

    /// <summary>Collects the renderers once: operators don't change those that are added later.</summary>
    protected override void OnCreated() =>
        renderers.AddRange(
            SceneObject.GetComponentsInChildren<Renderer>().Select(static renderer => new RendererData(renderer))
        );
}
