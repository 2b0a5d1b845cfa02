using Engine;

/// <summary>
/// Reacts when something comes near its parent object: plays a clip until it leaves, a sound, and the particles on this
/// object. The parent may disappear for a while, such as food.
/// </summary>
public class Greeting : Component, ITriggerListener
{
    private const float Fade = 0.2f;

    private SceneObject host = null!;
    private ClipPlayer? clips;
    private ParticleSystem? particles;

    public string clip = "";

    /// <summary>The path of a sound event.</summary>
    public string sound = "";

    /// <summary>Seconds for which the parent disappears; 0 for never.</summary>
    public float absence;

    public void OnTriggerEnter(Collider other)
    {
        clips?.CrossFade(clip, Fade);
        particles?.Play();
        if (sound != "")
            World.Audio.Play(sound, Transform.Position);
        if (absence > 0f)
            StartRoutine(Leave());
    }

    public void OnTriggerExit(Collider other) => clips?.CrossFade("Idle", Fade);

    protected override void OnStart()
    {
        host = Transform.Parent!.SceneObject;
        clips = clip != "" ? host.GetComponent<ClipPlayer>() : null;
        particles = GetComponent<ParticleSystem>();
    }

    private System.Collections.IEnumerator Leave()
    {
        ScaleTween.Begin(host, duration: 0.12f, to: Vector3.Zero);
        yield return Wait.Seconds(absence);
        ScaleTween.Begin(host, duration: 0.5f, to: Vector3.One).Method = EaseMethod.BounceOut;
    }
}
