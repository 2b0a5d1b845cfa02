using Engine;

/// <summary>
/// The renderers below an object with their own materials. Operators change how these look, one at a time; when an operator
/// is released, the own materials come back.
/// </summary>
public class RendererHolder : Component
{
    /// <summary>One renderer, and what it looks like by itself.</summary>
    public class RendererData(Renderer renderer)
    {
        public Renderer renderer { get; set; } = renderer;
        public Material?[] originMaterials { get; set; } = renderer.SharedMaterials;

        /// <summary>It may have got materials of its own since it was made, such as those that light up in a hit.</summary>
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

    /// <summary>One way to change how an object looks.</summary>
    public abstract class RendererOperator
    {
        /// <summary>Copies that belong to this operator.</summary>
        protected List<Material> materials { get; } = [];

        public RendererHolder? holder { get; private set; }

        public void Setup(RendererHolder holder, object?[] args)
        {
            this.holder = holder;
            materials.Clear();
            HandleSetupArgs(args);
            foreach (RendererData data in holder.dataList)
            {
                if (data.renderer.IsAlive() && IsValidRenderer(data.renderer))
                    data.SetMaterials([.. data.originMaterials.Select(CopyOf)]);
            }
        }

        public virtual void HandleSetupArgs(object?[] args) { }

        public abstract bool IsValidRenderer(Renderer renderer);

        public abstract void SetupMaterial(Material material);

        /// <summary>Ends it; its copies of the materials go.</summary>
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

    private readonly List<RendererData> dataList = [];
    private RendererOperator? curOp;
    private int curOpPriority;

    /// <summary>Whether an operator changes the materials at the moment.</summary>
    internal bool IsChanged => curOp != null;

    /// <summary>Null while an operator of the same or a higher priority is at work.</summary>
    public T? BuildOperator<T>(int priority, object?[] args)
        where T : RendererOperator, new()
    {
        if (curOp != null && curOpPriority >= priority)
            return null;
        if (curOp == null)
            dataList.ForEach(static data => data.Remember());
        var built = new T();
        built.Setup(this, args);
        curOp = built;
        curOpPriority = priority;
        return built;
    }

    /// <summary>Brings the own materials back, unless another operator has taken over meanwhile.</summary>
    public void Release(RendererOperator op)
    {
        if (curOp != null && curOp != op)
            return;
        curOp = null;
        curOpPriority = 0;
        dataList.ForEach(static data => data.Reset());
    }

    /// <summary>What comes later isn't changed by operators.</summary>
    protected override void OnCreated() =>
        dataList.AddRange(
            SceneObject.GetComponentsInChildren<Renderer>().Select(static renderer => new RendererData(renderer))
        );
}
