namespace Engine;

/// <summary>The point from which placed sounds are heard. When several are enabled, the latest counts.</summary>
public sealed class AudioListener : Component
{
    protected internal override void OnEnabled() => World.Audio.Add(this);

    protected internal override void OnDisabled() => World.Audio.Remove(this);
}
