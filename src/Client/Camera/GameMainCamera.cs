using System.Collections;
using Engine;

/// <summary>Drives the camera that shows the battle.</summary>
public class GameMainCamera : Singleton<GameMainCamera>
{
    /// <summary>Seconds of the way back from another camera.</summary>
    public const float RECOVER_TIME = 0.8f;

    private Camera? bound;
    private Routine? glide;

    /// <summary>The scene's own; null outside battles.</summary>
    public Camera? camera => bound.OrNone();

    public void SetGameMainCamera(Camera? mainCamera) => bound = mainCamera;

    public void SetEnabled(bool enabled)
    {
        if (camera is { } shown)
            shown.Enabled = enabled;
    }

    /// <summary>Takes over from another camera's place and glides back to its own.</summary>
    public void RecoverFrom(Transform src, Action? onCompleted = null)
    {
        if (camera is { } shown)
        {
            glide?.Stop();
            glide = shown.StartRoutine(Glide(shown, src.Position, src.Rotation, onCompleted));
        }
        else
        {
            onCompleted?.Invoke();
        }
    }

    private static IEnumerator Glide(Camera camera, Vector3 from, Quaternion turned, Action? onCompleted)
    {
        Transform place = camera.Transform;
        (Vector3 home, Quaternion facing) = (place.Position, place.Rotation);
        for (float time = 0f; time < RECOVER_TIME; time += camera.World.Clock.Delta)
        {
            float share = time / RECOVER_TIME;
            share *= share * (3f - 2f * share);
            place.SetPose(Vector3.Lerp(from, home, share), Quaternion.Slerp(turned, facing, share));
            yield return null;
        }
        place.SetPose(home, facing);
        onCompleted?.Invoke();
    }
}
