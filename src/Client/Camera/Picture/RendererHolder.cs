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
            HandleSetupArgs(args);
        }

        public virtual void HandleSetupArgs(object?[] args) { }

        public abstract bool IsValidRenderer(Renderer renderer);

        public abstract void SetupMaterial(Material material);

        public void Release() => holder?.Release(this);
    }

    /// <summary>Null while an operator of the same or a higher priority is at work.</summary>
    public T? BuildOperator<T>(int priority, object?[] args)
        where T : RendererOperator, new() => null;

    public void Release(RendererOperator op) { }
}
