/*
 * Draws passes that cover a whole picture: Blit runs one shader over a source, and Develop turns a
 * camera's finished picture into the one shown, with glow and smoothing. Each pass calls
 * BeginScreen, picks a program, sets its inputs and ends with FillPicture. Develop's intermediate
 * pictures are shared by all sources of the same size and kept in pictureTargets until they have
 * gone unused for a while.
 */
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

internal sealed partial class GpuRenderer
{
    private const float GlowThreshold = 1.1f;
    private const int FramesToKeep = 60;

    private readonly ScreenPass copy;
    private readonly ScreenPass glowDown;
    private readonly ScreenPass glowUp;
    private readonly ScreenPass develop;
    private readonly ScreenPass smooth;
    private readonly List<PictureTargets> pictureTargets = [];

    private void Blit(in FrameCommand command)
    {
        BeginScreen(command.Target, command.Area);
        // If the GPU can't compile the shader, the pass is skipped.
        ShaderProgram? program =
            command.Shader == null ? null : ProgramOf(command.Shader, ShaderUse.Plain, command.Pass);
        // When compiling fails, ProgramOf returns the program of the missing shader and clears
        // IsSupported, so the flag has to be read after that call. The source is then drawn with
        // the copy pass instead.
        if (program == null || !command.Shader!.IsSupported)
        {
            copy.Use();
            copy.Set("Source", Read(command.Source, 0));
        }
        else
        {
            gl.UseProgram(program.Id);
            SetValues(program, command.Values);
            foreach (ref readonly ShaderProgram.Slot slot in program.Slots.AsSpan())
            {
                // SetValues has already bound something to this slot from the command's values,
                // the global ones or the default; the source has to win, so it is bound
                // afterwards.
                if (slot.Name == "_MainTex")
                    BindTexture(slot.Unit, command.Source);
            }
        }
        FillPicture();
        EndTarget(command.Target);
    }

    private void Develop(in FrameCommand command)
    {
        Texture picture = command.Source!;
        PictureTargets targets = TargetsFor(picture);
        float strength = command.HasGlow ? 0f : world.RenderSettings.Bloom;
        if (strength > 0f)
            SpreadGlow(picture, targets.Glow);
        EndPass("glow");

        // A multisampled picture already has smooth edges and goes straight to the command's
        // target. Any other takes a detour through targets.Developed, which the smoothing pass
        // then reads, as a pass can't read the picture it draws into.
        bool isSmooth = picture is RenderTarget { Samples: > 1 };
        if (isSmooth)
            BeginScreen(command.Target, command.Area);
        else
            BeginScreen(targets.Developed, new(0f, 0f, picture.Width, picture.Height));
        develop.Use();
        develop.Set("Source", Read(picture, 0));
        develop.Set("Glow", Read(strength > 0f ? targets.Glow[0] : null, 1));
        // SpreadGlow adds all levels up in the first one, so dividing by their number keeps the
        // strength independent of it.
        develop.Set("GlowStrength", strength / PictureTargets.GlowLevels);
        FillPicture();
        EndPass("developing");
        if (isSmooth)
        {
            EndTarget(command.Target);
            return;
        }

        BeginScreen(command.Target, command.Area);
        smooth.Use();
        smooth.Set("Source", Read(targets.Developed, 0));
        FillPicture();
        EndTarget(command.Target);
        EndPass("smoothing");
    }

    private PictureTargets TargetsFor(Texture picture)
    {
        PictureTargets? found = null;
        // Going backwards lets RemoveAt shift only entries already visited. A set last used in
        // frame 100 is kept in frame 160 and removed by a search in frame 161, unless its size is
        // the one wanted.
        for (int i = pictureTargets.Count - 1; i >= 0; i--)
        {
            PictureTargets targets = pictureTargets[i];
            if (targets.Width == picture.Width && targets.Height == picture.Height)
            {
                found = targets;
            }
            else if (world.Clock.FrameCount - targets.LastUse > FramesToKeep)
            {
                targets.Destroy();
                pictureTargets.RemoveAt(i);
            }
        }
        if (found == null)
            pictureTargets.Add(found = new(picture.Width, picture.Height));
        found.LastUse = world.Clock.FrameCount;
        return found;
    }

    /// <summary>Copies what is brighter than white into smaller and smaller pictures, and adds them up.</summary>
    private void SpreadGlow(Texture picture, RenderTarget[] glow)
    {
        Texture source = picture;
        foreach (RenderTarget target in glow)
        {
            BeginScreen(target, new(0f, 0f, target.Width, target.Height));
            glowDown.Use();
            glowDown.Set("Source", Read(source, 0));
            glowDown.Set("Texel", 1f / source.Width, 1f / source.Height);
            // Only the first step reads the original picture and cuts off what is too dark; the
            // later ones shrink what is left.
            glowDown.Set("Threshold", source == picture ? GlowThreshold : 0f);
            FillPicture();
            source = target;
        }
        // Goes from the smallest level to the largest, so that each one already holds the sum of
        // all smaller ones when it is added to the next. The total ends up in glow[0].
        for (int level = glow.Length - 1; level > 0; level--)
        {
            RenderTarget target = glow[level - 1];
            BeginScreen(target, new(0f, 0f, target.Width, target.Height));
            // BeginScreen has just turned blending off, so this must follow it; without it the
            // larger level would be overwritten instead of added to.
            gl.Enable(EnableCap.Blend);
            gl.BlendFunc(BlendingFactor.One, BlendingFactor.One);
            glowUp.Use();
            glowUp.Set("Source", Read(glow[level], 0));
            glowUp.Set("Texel", 1f / glow[level].Width, 1f / glow[level].Height);
            FillPicture();
        }
    }

    private void BeginScreen(RenderTarget? target, Rect area)
    {
        BeginTarget(target, area);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.StencilTest);
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.CullFace);
    }

    /// <summary>Binds a texture and returns its unit.</summary>
    private int Read(Texture? texture, int place)
    {
        int unit = ShaderProgram.FirstFreeUnit + place;
        BindTexture(unit, texture);
        return unit;
    }

    private void FillPicture()
    {
        // No vertex data is supplied, so the vertex shader has to work out the three corners from
        // the vertex number. The core profile still demands a bound vertex array, hence the empty
        // one.
        gl.BindVertexArray(emptyVertexArray);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }
}
