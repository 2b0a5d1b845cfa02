using Engine;

/// <summary>Shows the parts of an effect one after another, and ends it.</summary>
public class EffectSequencer : Component
{
    [Data]
    public class ExplosionPart
    {
        public SceneObject? gameObject;
        public float delay;
        public float lifeTime;
        public bool loop;
        public Vector3 offset;
        public Vector3 rotation;
    }

    public ExplosionPart[] noneParticleEffects = [];
    public bool keepScaleOnCreate = true;

    /// <summary>Hides with an enemy who hides.</summary>
    public bool cloaking = true;

    public void Init() { }

    public void DoUpdate(Transform root) { }

    public void DestroyReal() { }

    public void PreloadFXs() { }
}
