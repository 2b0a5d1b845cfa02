/*
 * Turns one glTF animation into an engine clip with one track for each animated node. Convert
 * collects the nodes, Track looks up the channels of one, and KeysOf passes their keys through
 * Mirrored, so that clips fit the meshes and templates, which are mirrored in the same way. An
 * unknown wrap or keys that aren't linear raise InvalidDataException.
 */
using Engine;
using SharpGLTF.Schema2;

/// <summary>A glTF animation as a clip. Its extras can set "wrap" (what follows its end) and "frameRate".</summary>
internal static class ModelClips
{
    private const float UsualFrameRate = 30f;

    /// <summary>Clips with these words in their names loop, unless the file says otherwise.</summary>
    private static readonly string[] Loops = ["idle", "run", "walk", "fly", "swim", "loop"];

    /// <summary>
    /// A node that is both moved and turned is the target of two channels; Distinct keeps it from
    /// getting two tracks.
    /// </summary>
    public static AnimationClip Convert(Animation animation) =>
        new(animation.Name, animation.Duration)
        {
            FrameRate = animation.Extras?["frameRate"]?.GetValue<float>() ?? UsualFrameRate,
            WrapMode = WrapModeOf(animation),
            Tracks =
            [
                .. animation
                    .Channels.Select(static channel => channel.TargetNode)
                    .Distinct()
                    .Select(node => Track(animation, node)),
            ],
        };

    /// <summary>
    /// A wrap in the extras wins over the name. Upper and lower case matter there: "Loop" is
    /// accepted, "loop" is an error.
    /// </summary>
    private static WrapMode WrapModeOf(Animation animation)
    {
        if (animation.Extras?["wrap"]?.GetValue<string>() is { } said)
            return Enum.TryParse(said, out WrapMode mode)
                ? mode
                : throw new InvalidDataException($"clip {animation.Name} has an unknown wrap {said}");
        // Just the end of the name counts: "Knight_Run" loops, "RunStart" plays once.
        return Loops.Any(word => animation.Name.EndsWith(word, StringComparison.OrdinalIgnoreCase))
            ? WrapMode.Loop
            : WrapMode.Once;
    }

    private static BoneTrack Track(Animation animation, Node node) =>
        new(node.Name)
        {
            Positions = KeysOf(animation.FindTranslationChannel(node)?.GetTranslationSampler(), Mirrored.Place),
            Rotations = KeysOf(animation.FindRotationChannel(node)?.GetRotationSampler(), Mirrored.Turn),
            Scales = KeysOf(animation.FindScaleChannel(node)?.GetScaleSampler(), Mirrored.Scale),
        };

    /// <summary>
    /// A node without a channel of this sort has no sampler and gets no keys. Otherwise times and
    /// values become two arrays in which the same index means the same key.
    /// </summary>
    private static Keys<TOurs> KeysOf<T, TOurs>(IAnimationSampler<T>? sampler, Func<T, TOurs> convert)
    {
        if (sampler == null)
            return Keys<TOurs>.None;
        if (sampler.InterpolationMode != AnimationInterpolationMode.LINEAR)
            throw new InvalidDataException("its clips must have linear keys: bake them when exporting");
        (float Time, T Value)[] keys = [.. sampler.GetLinearKeys()];
        return new([.. keys.Select(static key => key.Time)], [.. keys.Select(key => convert(key.Value))]);
    }
}
