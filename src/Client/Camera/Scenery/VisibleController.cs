using Engine;

/// <summary>Pauses an effect and those below it while nobody sees them, each by itself.</summary>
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
