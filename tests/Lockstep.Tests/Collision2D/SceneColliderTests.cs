/*
 * Builds a scene object from JSON and checks which collider KvCreateColliderFromScene makes of the
 * data beside it. Make does the shared work up to DoInit, so the tests that use it differ only in
 * their collider data. The last test needs no scene and asks a ColliderPrefab for its bounds
 * directly.
 */
using Engine;
using Lockstep.Collision2D;
using Lockstep.Math;

public class SceneColliderTests : WorldTest
{
    private KvCreateColliderFromScene Make(string data)
    {
        // The template names its components as text, so their assembly is registered before Read.
        World.Types.Add(typeof(ColliderProxy).Assembly);
        SceneObject made = Template
            .Read(
                World,
                $$"""
                {
                  "name": "Gate",
                  "position": [3, 1, 4],
                  "components": { "ColliderDataComponent": {{data}}, "KvCreateColliderFromScene": {} }
                }
                """
            )
            .Copy();
        var maker = made.GetComponent<KvCreateColliderFromScene>()!;
        maker.DoInit();
        return maker;
    }

    [Fact]
    public void An_authored_size_is_the_whole_box()
    {
        ColliderProxy collider = Make(
            """{ "colliderData": { "size": [2, 4], "deg": 90, "isStatic": true } }"""
        ).colliderProxy!;
        var box = Assert.IsType<COBB>(collider.collider);
        // The data gives the full extent and the box stores half of it: [2, 4] becomes (1, 2).
        Assert.Equal((new LVector2(1, 2), 90), (box.size, box.deg));
        // The plane takes x and z of the position [3, 1, 4]; the height 1 is dropped.
        Assert.Equal((new LVector2(3, 4), 1, true), (collider.pos, collider.LayerType, collider.IsStatic));
    }

    /// <summary>
    /// The radius decides for a circle although a size is given too.
    /// </summary>
    [Fact]
    public void With_a_radius_it_is_a_circle() =>
        Assert.Equal(
            3,
            Assert
                .IsType<CCircle>(
                    Make("""{ "colliderData": { "radius": 3, "size": [2, 4] } }""").colliderProxy!.collider
                )
                .radius
        );

    [Fact]
    public void Without_data_there_is_none()
    {
        Assert.Null(Make("{}").colliderProxy);
        Assert.Equal(2, Logged.Count(entry => entry.Text.StartsWith("Gate")));
    }

    [Fact]
    public void A_shape_without_bounds_is_reported()
    {
        Assert.Equal(default, new ColliderPrefab(new CPolygon { radius = 2 }).GetBounds());
        Assert.Contains("No support typePolygon", Logged[0].Text);
    }
}
