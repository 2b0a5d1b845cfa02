/*
 * Checks how a camera maps points between world, viewport and screen, which rectangle it fills,
 * and where an oblique projection starts. Each test puts a camera on a new scene object and
 * compares positions within a small tolerance. Expected pixels rest on a 1280 by 720 screen until
 * a test resizes it.
 */
using Engine;

public class CameraTests : WorldTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_place_on_the_screen_leads_back_to_the_point_that_shows_there(bool orthographic)
    {
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.IsOrthographic = orthographic;
        camera.Transform.SetPose(new(3f, 4f, -5f), Quaternion.Euler(new(20f, 35f, 5f)));
        camera.Viewport = new(0.5f, 0f, 0.5f, 1f);
        Vector3 point = camera.Transform.TransformPoint(new(1f, 0.5f, 8f));

        Vector3 screen = camera.WorldToScreen(point);
        // The viewport is the right half, x from 640 to 1280, with its centre at (960, 360). The
        // point lies right of and above the camera's axis, so both coordinates must exceed the
        // centre.
        Assert.InRange(screen.x, 960f, 1280f);
        Assert.InRange(screen.y, 360f, 720f);
        Assert.Equal(8f, screen.z, 0.001f);
        Assert.True((camera.ScreenToWorld(screen) - point).Magnitude < 0.01f);
        Ray ray = camera.ScreenRay(screen);
        float along = Vector3.Dot(point - ray.Origin, ray.Direction);
        Assert.True((ray.PointAt(along) - point).Magnitude < 0.01f);
    }

    [Fact]
    public void The_picture_follows_its_target()
    {
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        World.Screen.Resize(800, 400);
        Assert.Equal((new(0f, 0f, 800f, 400f), 2f), (camera.PixelRect, camera.Aspect));
        camera.Target = new("Portrait", 100, 200);
        Assert.Equal((new Rect(0f, 0f, 100f, 200f), 0.5f), (camera.PixelRect, camera.Aspect));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_picture_narrower_than_designed_shows_as_much_at_the_sides(bool orthographic)
    {
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        (camera.IsOrthographic, camera.DesignAspect) = (orthographic, 16f / 9f);
        // Taken at 1280 by 720, which is exactly 16:9. At 4:3 this point must stay on the edge; at
        // 2560 by 1080 it moves inwards to about 0.5 + 0.5 * 1.778 / 2.370 = 0.875.
        Vector3 atEdge = camera.ViewportToWorld(new(1f, 0.5f, 10f));

        World.Screen.Resize(1024, 768);
        Assert.Equal(1f, camera.WorldToViewport(atEdge).x, 1e-4f);
        Assert.True((camera.ViewportToWorld(new(1f, 0.5f, 10f)) - atEdge).Magnitude < 1e-3f);
        World.Screen.Resize(2560, 1080);
        Assert.True(camera.WorldToViewport(atEdge).x < 0.9f);
    }

    [Fact]
    public void An_oblique_projection_begins_at_its_plane()
    {
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        Vector3 normal = new Vector3(0.2f, 1f, 0.5f).Normalized;
        var onPlane = new Vector3(0f, -2f, 10f);
        // The fourth number is minus normal · point, so the plane's equation gives zero at
        // onPlane.
        Matrix4x4 oblique = camera.ObliqueProjection(new(normal.x, normal.y, normal.z, -Vector3.Dot(normal, onPlane)));
        Assert.Equal(-1f, Depth(onPlane), 1e-3f);
        // A cross product with the normal lies in the plane, so this second point must also have
        // the nearest depth, -1.
        Assert.Equal(-1f, Depth(onPlane + Vector3.Cross(normal, Vector3.Up)), 1e-3f);
        Assert.True(Depth(onPlane + normal) > -1f);
        Assert.True(Depth(onPlane - normal) < -1f);
        Assert.Equal(camera.Projection.TransformPoint(onPlane).x, oblique.TransformPoint(onPlane).x, 1e-4f);

        float Depth(Vector3 point) => oblique.TransformPoint(point).z;
    }
}
