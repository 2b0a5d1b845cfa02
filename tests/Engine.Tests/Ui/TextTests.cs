/*
 * Checks how labels and rich text turn marked-up, translated or typed text into shown letters,
 * lines, links and sizes. Tests make a widget on the root panel, set its text or key, and read
 * back what comes of it, such as plain text, size, links or letter positions. Line breaks and
 * letter places are recovered indirectly, by LinesOf through hit tests and by PlacesOf from the
 * drawn mesh. Translated texts come from World.Localization, and complaints about them are read
 * from Logged.
 */
using System.Text;
using Engine;

public class TextTests : UiTest
{
    private const string Long =
        "[FF8000]勇者[-] enters the arena，[00FF00]左右[-]两边的观众都在欢呼。Nobody knows the 骑士 with the black shield；"
        + "他从来不说话，也从来没有输过。[url=shop]Open the shop[/url] before the fight，买一瓶药水（或者两瓶）。"
        + "Then press the red button，比赛马上开始！Good luck，and may the best player win。";

    [Fact]
    public void A_long_mixed_text_wraps_inside_its_width_without_splitting_marks()
    {
        Label label = AddLabel(Long, 300, 20);
        label.Overflow = TextOverflow.ResizeHeight;

        Assert.InRange(label.TextSize.x, 200f, 300f);
        Assert.InRange(label.LineCount, 8, 16);
        Assert.Equal(label.TextSize.y, label.Height, 1f);
        string[] lines = LinesOf(label);
        Assert.All(lines, line => Assert.DoesNotContain('[', line));
        // No line may begin with closing punctuation or end with an opening bracket. Spaces are
        // trimmed first, as they would hide the letter in question.
        Assert.All(lines, line => Assert.DoesNotContain(line.TrimStart()[0], "，。！；）"));
        Assert.All(lines, line => Assert.DoesNotContain(line.TrimEnd()[^1], "（"));
        Assert.Contains(lines, line => line.Contains("arena"));
        // The slices adjoin, so together they give the text from the first start onwards. Equality
        // therefore shows that the first line begins at character 0.
        Assert.Equal(label.PlainText, string.Concat(lines));
    }

    [Fact]
    public void The_link_under_a_point_is_known_by_its_text()
    {
        Label label = AddLabel("Visit [url=shop:7]the shop[/url] now", 400, 20);
        var seen = new List<string?>();
        for (float x = -199f; x < 200f; x += 4f)
            seen.Add(label.LinkAt(Root.Transform.TransformPoint(new(x, 0f, 0f))));

        // Keeps an entry only where it differs from the one before, so the 100 samples shrink to
        // their changes: nothing, the link, nothing.
        Assert.Equal([null, "shop:7", null], seen.Where((link, i) => i == 0 || link != seen[i - 1]));
        Assert.Null(label.LinkAt(Root.Transform.TransformPoint(new(0f, 40f, 0f))));

        label.SceneObject.AddComponent<TouchArea>();
        World.Step();
        Click(0f, 0f);
        Assert.Equal("shop:7", label.LinkUnderTouch());
    }

    /// <summary>
    /// Only known marks vanish: "[12]" is no colour and stays, and so does a bracket that is never
    /// closed, while a stray "[-]" goes.
    /// </summary>
    [Theory]
    [InlineData("[b]x", "x")]
    [InlineData("[FF0000]red[-] [00FF0080]half[-]", "red half")]
    [InlineData("[unknown] [12] [", "[unknown] [12] [")]
    [InlineData("[-][-]stray", "stray")]
    [InlineData("a[url=b]c[/url]", "ac")]
    public void Marks_disappear_and_everything_else_stays(string text, string plain) =>
        Assert.Equal(plain, AddLabel(text, 400, 20).PlainText);

    /// <summary>
    /// Typed text must not act as marks, as a key (GREETING is loaded) or as a placeholder. The
    /// control characters in the last case are dropped.
    /// </summary>
    [Theory]
    [InlineData("[s]Bob[/s]", "[s]Bob[/s]")]
    [InlineData("[FF0000]x", "[FF0000]x")]
    [InlineData("GREETING", "GREETING")]
    [InlineData("{0}", "{0}")]
    [InlineData("\u0003[b]x\u0002", "[b]x")]
    public void What_people_have_typed_is_shown_letter_by_letter(string typed, string shown)
    {
        World.Localization.Load("GREETING = [b]Hello, {0}[/b] [i]there"u8.ToArray());
        Label label = AddLabel("", 400, 20);
        label.Key = TypedText.Of(typed);
        Assert.Equal(shown, label.PlainText);
        label.Show("GREETING", TypedText.Of(typed));
        Assert.Equal($"Hello, {shown} there", label.PlainText);
    }

    /// <summary>
    /// The four cases ask for a huge width, a huge number of digits, an argument that isn't given,
    /// and a brace that isn't closed. Each must give back the raw text and log one entry with the
    /// key.
    /// </summary>
    [Theory]
    [InlineData("{0,999999} {0,999999}")]
    [InlineData("{0:D999999999}")]
    [InlineData("{0} {1}")]
    [InlineData("{0")]
    public void A_text_that_cant_be_filled_in_stays_as_it_is_and_is_named(string text)
    {
        World.Localization.Load(Encoding.UTF8.GetBytes($"SCORE = {text}\nPLACE = {{0,3}}. {{1:D3}}"));
        Assert.Equal(text, World.Localization.Get("SCORE", 5));
        Assert.Contains("SCORE", Assert.Single(Logged).Text);
        Assert.Equal("  1. 005", World.Localization.Get("PLACE", 1, 5));
    }

    /// <summary>Work that grew with the square of these texts would take minutes.</summary>
    [Theory]
    [InlineData("<b>", "</i>")]
    [InlineData("\u0002", "")]
    [InlineData("[", "")]
    [InlineData("", "[[]")]
    [InlineData("e", "\u0301")]
    public void A_long_text_of_odd_marks_is_shown_soon(string first, string then)
    {
        // All of the first marks come before all of the second, so openings pile up unanswered.
        // Work for each pair would be 300,000 x 300,000, or 90 billion steps.
        const int Times = 300_000;
        string text = string.Concat(Enumerable.Repeat(first, Times).Concat(Enumerable.Repeat(then, Times)));
        double seconds = WorkTime.Of(() =>
        {
            Add<RichText>("News", 0f, 0f, 300, 10).Html = text;
            // Reading TextSize puts the measuring of the text inside the timed work.
            _ = AddLabel(text, 300, 20).TextSize;
            World.Step();
        });
        Assert.InRange(seconds, 0.0, 20.0);
    }

    [Fact]
    public void Overflow_decides_what_gives_way()
    {
        const string Text = "A rather long title for such a small button";
        Label label = AddLabel(Text, 120, 24);
        label.MaxLines = 1;

        label.Overflow = TextOverflow.ShrinkContent;
        Assert.InRange(label.TextSize.x, 90f, 120.5f);
        Assert.Equal(120, label.Width);

        label.Overflow = TextOverflow.ClampContent;
        Assert.InRange(label.TextSize.x, 60f, 120.5f);
        // The full 20 units of height show that the text was cut and not shrunk.
        Assert.Equal(20f, label.TextSize.y);

        label.Overflow = TextOverflow.ResizeFreely;
        Assert.True(label.Width > 300);
        Assert.Equal(20, label.Height);
    }

    [Fact]
    public void A_label_shows_a_key_in_the_player_s_language()
    {
        Label label = AddLabel("", 300, 20);
        label.Key = "Greeting";
        Assert.Equal("Greeting", label.Text);

        World.Localization.Source = language => Encoding.UTF8.GetBytes($"// comment\nGreeting = Hello\\n{language}\n");
        World.Localization.Language = "French";
        Assert.Equal("Hello\nFrench", label.Text);

        // The language stays "French", so IsLoaded is cleared first; setting the same language
        // again then fetches the new texts.
        World.Localization.IsLoaded = false;
        World.Localization.Source = _ => Encoding.UTF8.GetBytes("Greeting = 你好");
        World.Localization.Language = "French";
        Assert.Equal("你好", label.Text);

        label.Text = "Bye";
        Load("Greeting = Hi\nWelcome = {0}, here are {1} coins");
        Assert.Equal("Bye", label.Text);
        // An argument that is itself a key is translated too: "Greeting" becomes "Hi". The label
        // keeps key and arguments, so the next Load fills the sentence anew.
        label.Show("Welcome", "Greeting", 3);
        Assert.Equal("Hi, here are 3 coins", label.Text);
        Load("Greeting = 你好\nWelcome = {0}，给你 {1} 枚金币");
        Assert.Equal("你好，给你 3 枚金币", label.Text);
        label.Key = "";
        Assert.Equal("", label.Text);

        Assert.Empty(Logged);
        // The lost key is used twice, as the label's key and as an argument, but must be logged
        // once.
        label.Key = "TIP_LOST";
        label.Show("Welcome", "TIP_LOST", 1);
        Assert.Contains("TIP_LOST", Assert.Single(Logged).Text);

        void Load(string texts) => World.Localization.Load(Encoding.UTF8.GetBytes(texts));
    }

    [Fact]
    public void Lines_without_a_text_and_repeated_keys_are_named()
    {
        World.Localization.Origin = "texts.txt";
        World.Localization.Load("\uFEFF// Places\n\nINN = The inn\nMAP The map\nINN = The hall"u8.ToArray());
        Assert.Equal(
            ["texts.txt, line 4: expected KEY = text", "texts.txt, line 5: there is another text with the key INN"],
            Logged.Select(static entry => entry.Text)
        );
        Assert.Equal("The hall", World.Localization.Get("INN"));
    }

    [Fact]
    public void Rich_text_makes_links_that_can_be_touched_and_tells_its_size()
    {
        var text = Add<RichText>("News", 0f, 0f, 300, 10);
        var sizes = new List<float>();
        text.LaidOut = (width, height) => sizes.Add(height);
        var receiver = text.SceneObject.AddComponent<LinkReceiver>();
        text.Html =
            "<p align=center><font size=30 color=\"#FF0000\">Update</font></p>"
            + "Read &lt;all&gt; <b>news</b> <a href=\"news/1?a=b&amp;c\">on a page of its own, which is long</a>.";
        World.Step();
        World.Step();

        // The heading takes 30 units and the rest wraps into two lines of 25, 80 in all.
        Assert.Equal(30f + 2 * 25f + 20f * 0f, text.Height, 1f);
        Assert.Equal(sizes[^1], text.Height, 1f);
        // One link in the source gives two link objects, because it wraps and each line needs its
        // own touch area.
        Assert.Equal(2, text.Links.Count);

        // Click expects a place of the root panel, so the centre of the touch area goes from the
        // link's space to world space and then into the root's.
        Vector3 place = Root.Transform.InverseTransformPoint(
            text.Links[1].Transform.TransformPoint(text.Links[1].GetComponent<TouchArea>()!.Center)
        );
        Click(place.x, place.y);
        Assert.Equal(["news/1?a=b&c"], receiver.Clicked);
    }

    [Fact]
    public void What_people_have_typed_makes_no_links_and_tags_in_a_rich_text()
    {
        var text = Add<RichText>("News", 0f, 0f, 600, 10);
        text.Html = $"<b>{TypedText.Of("<a href=x>Bob</a> & co")}</b> came";
        World.Step();
        Assert.Empty(text.Links);
        Vector2 size = text.TextSize;
        // The same letters with hand-written entities. Equal sizes show that the typed tags were
        // laid out as plain letters.
        text.Html = "<b>&lt;a href=x&gt;Bob&lt;/a&gt; &amp; co</b> came";
        World.Step();
        Assert.Equal(text.TextSize, size);
    }

    [Fact]
    public void Thai_vowels_and_tones_stand_above_their_letter_one_over_the_other()
    {
        Font.Fallback = new Font { File = ReadFont("OtherScripts") };
        World.Glyphs.Rasterizer = new BlockRasterizer();
        // The pictures come as letter, vowel, tone, so index 2 is the tone.
        Vector2[] stacked = PlacesOf("ที่");
        Assert.True(stacked[2].y > stacked[1].y + 3f, "the tone is above the vowel");

        Vector2[] tall = PlacesOf("ป่");
        Assert.True(tall[1].x - tall[0].x < stacked[1].x - stacked[0].x - 1f, "it gives way to a tall letter");

        // Three characters give four pictures: the last vowel splits into a ring and a letter, and
        // the tone moves behind the ring, to index 2.
        Vector2[] am = PlacesOf("น้ำ");
        Assert.Equal(4, am.Length);
        Assert.True(am[2].y > am[1].y + 3f, "the tone goes over the ring of a vowel that is written after it");

        Assert.Equal(AddLabel("ท", 400, 20).TextSize.x, AddLabel("ที่", 400, 20).TextSize.x);
    }

    [Fact]
    public void A_letter_that_no_font_has_is_a_box_and_what_joins_letters_is_nothing()
    {
        World.Glyphs.Rasterizer = new BlockRasterizer();
        // The pictures are "a", the box and "b"; the space and the two joining characters draw
        // nothing.
        Assert.Equal(3, PlacesOf("a\U00012000 \u200D\uFE0Fb").Length);
    }

    /// <summary>The lower left corners of the letters' pictures in the panel.</summary>
    private Vector2[] PlacesOf(string text)
    {
        Label label = AddLabel(text, 400, 20);
        // The label was added last and so lies in front, which makes its mesh the last piece. Each
        // letter has four corners, the lower left one first.
        Mesh mesh = Draw()[^1].Mesh;
        Vector2[] places = [.. mesh.Positions.Take(mesh.VertexCount).Chunk(4).Select(static quad => (Vector2)quad[0])];
        // Without this, the letters could turn up among those of the next call.
        label.SceneObject.Destroy();
        World.Step();
        return places;
    }

    private Label AddLabel(string text, int width, int height)
    {
        Label label = Add<Label>("Label", 0f, 0f, width, height);
        label.Text = text;
        return label;
    }

    /// <summary>Reads the lines back by asking for the letter at their places.</summary>
    private static string[] LinesOf(Label label)
    {
        string plain = label.PlainText;
        var starts = new List<int>();
        Rect area = label.Area;
        // With marks off and the plain text set, character numbers count in the plain text. This
        // changes the label, so check its size and line count before calling.
        label.HasMarks = false;
        label.Text = plain;
        // The step must equal the distance between lines, 20 of text and 5 of gap. A smaller one
        // would read a line twice and give an empty string, a larger one would join two lines. A
        // point left of the area finds the line's first letter.
        for (float y = area.YMax - 5f; y > area.YMin; y -= 25f)
            starts.Add(label.CharacterAt(label.Transform.TransformPoint(new(area.XMin - 50f, y, 0f))));
        return [.. starts.Select((start, i) => plain[start..(i + 1 < starts.Count ? starts[i + 1] : plain.Length)])];
    }
}

/// <summary>
/// Collects the texts of clicked links. Adding it to the rich text's object is enough to be called,
/// so the method's name and parameter must stay; the clicked object must carry a LinkText.
/// </summary>
public sealed class LinkReceiver : Component
{
    public List<string> Clicked { get; } = [];

    public void onLinkClicked(SceneObject link) => Clicked.Add(link.GetComponent<LinkText>()!.Text);
}
