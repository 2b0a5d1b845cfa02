/*
 * Checks that a picture whose loading ends late is dropped when the widget has been told to show
 * something else since.
 */
using Engine;
using KvPackSystem;

/// <summary>Icons that have to be loaded first.</summary>
public class LoadedPictureTests : PackWorldTest
{
    [Fact]
    public void A_late_picture_doesn_t_take_the_place_of_a_later_one()
    {
        ResourcePathUtil.Init(
            new() { configs = [new() { resType = ResourceType.UITexture, bundleFolder = "uitexture" }] }
        );
        WriteManifest("uitexture", []);
        Write("uitexture/hero.ab", "Hero", content: """{ "components": { "TextureWidget": {} } }""");
        TextureWidget widget = new SceneObject("Icon").AddComponent<TextureWidget>();
        var picture = new LoadedPicture(widget);
        bool isLoaded = false;
        picture.Show("Hero");
        picture.Show("");
        // A second request for the same picture tells when loading is over; before that, a
        // disabled widget would prove nothing.
        Resources.LoadUITexture("Hero", _ => isLoaded = true);
        WaitUntil(() => isLoaded);
        Assert.False(widget.Enabled);
        // Shows that the picture can appear when nothing replaces it.
        picture.Show("Hero");
        WaitUntil(() => widget.Enabled);
    }
}
