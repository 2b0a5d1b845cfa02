/*
 * Checks three things about animation clips: that a clip written to bytes reads back equal, that
 * cut or altered bytes are refused, and that a curve passes through its keys. Example builds a
 * clip and Stored turns it into bytes, which the first two tests share. The curve test needs
 * neither and builds its own keys.
 */
using Engine;

public class AnimationClipTests
{
    private static byte[] Stored(AnimationClip clip)
    {
        var stream = new MemoryStream();
        clip.Write(stream);
        return stream.ToArray();
    }

    private static AnimationClip Example()
    {
        var clip = new AnimationClip("run", 0.8f)
        {
            FrameRate = 24f,
            WrapMode = WrapMode.Loop,
            Tracks =
            [
                new("Body/Hips")
                {
                    Positions = new([0f, 0.2f, 0.8f], [Vector3.Zero, new(1f, 2f, 3f), Vector3.Up]),
                    Rotations = new([0.4f], [Quaternion.Euler(10f, 200f, -30f)]),
                },
                new("Head") { Scales = new([0f], [Vector3.One * 2f]) },
            ],
        };
        // Time 5 lies beyond the clip's 0.8 s and this event is added first. The round trip
        // expects it at 0.8 and after "right", so events are held within the length and sorted by
        // time.
        clip.AddEvent("OnStep", "left", 5f);
        clip.AddEvent("OnStep", "right", 0.4f);
        return clip;
    }

    [Fact]
    public void A_stored_clip_comes_back_the_same()
    {
        AnimationClip read = AnimationClip.Read(new MemoryStream(Stored(Example())), "run");

        Assert.Equal((0.8f, 24f, true), (read.Length, read.FrameRate, read.IsLooping));
        Assert.Equal([new("OnStep", "right", 0.4f), new("OnStep", "left", 0.8f)], read.Events);
        Assert.Equal(["Body/Hips", "Head"], read.Tracks.Select(track => track.Bone));
        BoneTrack hips = read.Tracks[0];
        Assert.Equal(0.2f, hips.Positions.Times[1], 1e-4f);
        Assert.Equal(new Vector3(1f, 2f, 3f), hips.Positions.Values[1]);
        Assert.True(Quaternion.Euler(10f, 200f, -30f) == hips.Rotations.Values[0]);
        Assert.Equal(0, hips.Scales.Count);
    }

    [Fact]
    public void Anything_but_a_whole_clip_is_refused()
    {
        byte[] whole = Stored(Example());
        // Tries each shorter prefix, from the empty stream up to one byte less than the whole.
        for (int length = 0; length < whole.Length; length++)
            Assert.Throws<InvalidDataException>(() => AnimationClip.Read(new MemoryStream(whole[..length]), "cut"));
        byte[] newer = [.. whole];
        newer[4]++;
        Assert.Throws<InvalidDataException>(() => AnimationClip.Read(new MemoryStream(newer), "newer"));
    }

    [Theory]
    [InlineData(-1f, 2f)]
    [InlineData(0f, 2f)]
    [InlineData(0.5f, 3f)]
    [InlineData(1f, 4f)]
    [InlineData(2f, 4.25f)] // Leaves the middle key with slope 2 and arrives flat.
    [InlineData(3f, 4f)]
    [InlineData(9f, 4f)]
    public void A_curve_goes_through_its_keys_with_their_slopes(float time, float value)
    {
        // The last two numbers of a key are its arriving and leaving slopes. Halfway from time 1
        // to time 3, the value is 4 + 0.125 * 2 * 1 = 4.25. Before the first key and after the
        // last one, the curve keeps their values.
        var curve = new AnimationCurve(new(0f, 2f, 0f, 2f), new(1f, 4f, 2f, 1f), new(3f, 4f));
        Assert.Equal(value, curve.Evaluate(time), 1e-5f);
    }
}
