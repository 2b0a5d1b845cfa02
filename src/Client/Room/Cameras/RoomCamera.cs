using Engine;

/// <summary>A camera that plays its own animation between two fades.</summary>
public class RoomCamera : Component
{
    public void Play(string animName, Action? callback) => callback?.Invoke();
}
