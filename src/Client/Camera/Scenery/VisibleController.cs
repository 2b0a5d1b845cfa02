using Engine;

/// <summary>Pauses a particle system while it isn't visible, and does the same for each one on its children.</summary>
public class VisibleController : Component
{
    private const int FramesBetweenLooks = 5;

    private ParticleSystem? particles;

    protected override void OnCreated()
    {
        particles = GetComponent<ParticleSystem>();
        foreach (ParticleSystem part in SceneObject.GetComponentsInChildren<ParticleSystem>(includeInactive: true))
            part.SceneObject.GetOrAddComponent<VisibleController>();
    }

    protected override void OnFrame()
    {
        if (!particles.IsAlive() || World.Clock.FrameCount % FramesBetweenLooks != 0)
            return;
        if (particles.IsVisible && particles.IsPaused)
            particles.Play();
        else if (!particles.IsVisible && particles.IsPlaying)
            particles.Pause();
    }
}
