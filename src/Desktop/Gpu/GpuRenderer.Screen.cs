using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

internal sealed partial class GpuRenderer
{
    /// <summary>How many ever smaller copies the glow is spread over.</summary>
    private const int GlowLevels = 4;
    private const float GlowThreshold = 1.1f;

    private readonly ScreenPass copy;
    private readonly ScreenPass glowDown;
    private readonly ScreenPass glowUp;
    private readonly ScreenPass develop;
    private readonly ScreenPass developSmoothly;
    private readonly RenderTarget[] glow = new RenderTarget[GlowLevels];

    private void Blit(in FrameCommand command)
    {
        BeginScreen(command.Target, command.Area);
        if (command.Shader == null)
        {
            copy.Use();
            copy.Set("Source", Read(command.Source, 0));
        }
        else
        {
            ShaderProgram program = ProgramOf(command.Shader, ShaderUse.Plain);
            gl.UseProgram(program.Id);
            SetValues(program, command.Values);
            gl.Uniform1(program.Pass, command.Pass);
            foreach (ref readonly ShaderProgram.Slot slot in program.Slots.AsSpan())
            {
                if (slot.Name == "_MainTex")
                    BindTexture(slot.Unit, command.Source);
            }
        }
        FillPicture();
    }

    private void Develop(in FrameCommand command)
    {
        float strength = world.RenderSettings.Bloom;
        if (strength > 0f)
            SpreadGlow(command.Source!);
        BeginScreen(command.Target, command.Area);
        ScreenPass pass = command.Source is RenderTarget { Samples: 1 } ? developSmoothly : develop;
        pass.Use();
        pass.Set("Source", Read(command.Source, 0));
        pass.Set("Glow", Read(strength > 0f ? glow[0] : null, 1));
        pass.Set("Offset", command.Area.x, command.Area.y);
        pass.Set("GlowStrength", strength / GlowLevels);
        FillPicture();
    }

    /// <summary>Takes what is brighter than white through smaller and smaller copies and adds them up again.</summary>
    private void SpreadGlow(Texture picture)
    {
        Texture source = picture;
        for (int level = 0; level < GlowLevels; level++)
        {
            int shrink = 4 << level;
            RenderTarget target = glow[level] ??= new("Glow", 1, 1) { IsHighRange = true, HasDepth = false };
            target.Resize(Math.Max(1, picture.Width / shrink), Math.Max(1, picture.Height / shrink));
            BeginScreen(target, new(0f, 0f, target.Width, target.Height));
            glowDown.Use();
            glowDown.Set("Source", Read(source, 0));
            glowDown.Set("Texel", 1f / source.Width, 1f / source.Height);
            glowDown.Set("Threshold", level == 0 ? GlowThreshold : 0f);
            FillPicture();
            source = target;
        }
        for (int level = GlowLevels - 1; level > 0; level--)
        {
            RenderTarget target = glow[level - 1];
            BeginScreen(target, new(0f, 0f, target.Width, target.Height));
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
        gl.BindVertexArray(emptyVertexArray);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }
}
