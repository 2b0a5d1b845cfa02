using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

internal sealed partial class GpuRenderer
{
    private const int MaxClips = 4;

    private readonly MatrixBuffer matrices;
    private readonly ShadowMap shadowMap;
    private readonly DrawState state = new();

    private void DrawView(CameraView view)
    {
        matrices.Upload(view, out int casters);
        var block = new ViewBlock(view, world.RenderSettings, world.Clock.Time);
        state.Forget();
        if (view.WorldToShadow != null)
            DrawShadows(view, block, casters);

        SetView(block);
        BeginTarget(view.Target, view.Area);
        shadowMap.Bind();
        Clear(view);
        gl.FrontFace(view.IsMirrored ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        ShaderUse use = view.IsHighRange ? ShaderUse.HighRange : ShaderUse.Plain;
        DrawPieces(view.Pieces, 0, use, view.WorldToShadow != null, view.Camera.ReplacementShader);
        if (view.Target != null)
            TargetOf(view.Target).Merge(gl);
    }

    private void DrawShadows(CameraView view, in ViewBlock block, int firstUnseen)
    {
        SetView(block.FromSun());
        shadowMap.Begin(world.RenderSettings.ShadowResolution);
        DrawPieces(view.Pieces, 0, ShaderUse.Depth, false, null);
        DrawPieces(view.UnseenCasters, firstUnseen, ShaderUse.Depth, false, null);
        shadowMap.End();
    }

    private void Clear(CameraView view)
    {
        ClearBufferMask what = view.Clear switch
        {
            CameraClear.Nothing => 0,
            CameraClear.DepthOnly => ClearBufferMask.DepthBufferBit,
            _ => ClearBufferMask.DepthBufferBit | ClearBufferMask.ColorBufferBit,
        };
        if (what == 0)
            return;
        Vector4 color = view.IsHighRange
            ? ViewBlock.Light(view.Background)
            : new(view.Background.r, view.Background.g, view.Background.b, view.Background.a);
        gl.ClearColor(color.x, color.y, color.z, color.w);
        gl.DepthMask(true);
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor((int)view.Area.x, (int)view.Area.y, (uint)view.Area.width, (uint)view.Area.height);
        gl.Clear(what);
        gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>Draws runs of pieces that differ only in their places with one call each.</summary>
    private void DrawPieces(DrawList list, int matrix, ShaderUse use, bool shadows, Shader? replacement)
    {
        ReadOnlySpan<DrawItem> items = list.Items;
        for (int i = 0; i < items.Length; )
        {
            ref readonly DrawItem first = ref items[i];
            int count = 1;
            while (i + count < items.Length && IsAlike(first, items[i + count]))
                count++;
            int matricesEach = Math.Max(1, first.BoneCount);
            if ((use & ShaderUse.Depth) == 0 || CastsShadow(first))
                DrawRun(first, matrix, matricesEach, count, UseOf(first, use, shadows), replacement);
            matrix += matricesEach * count;
            i += count;
        }
    }

    private static ShaderUse UseOf(in DrawItem item, ShaderUse use, bool shadows)
    {
        if (item.BoneCount > 0)
            use |= ShaderUse.Skinned;
        if (shadows && item.ReceivesShadows)
            use |= ShaderUse.Shadowed;
        if (item.Clip != null)
            use |= ShaderUse.Clipped;
        if (item.Material.Shader.Kind != ShaderKind.Surface)
            use &= ~ShaderUse.Shadowed; // No light falls on it: one program for all cases.
        return use;
    }

    private static bool CastsShadow(in DrawItem item) =>
        item.CastsShadows
        && item.Material.Shader is { Blend: BlendMode.Opaque, Kind: ShaderKind.Surface or ShaderKind.Unlit };

    private static bool IsAlike(in DrawItem a, in DrawItem b) =>
        a.Mesh == b.Mesh
        && a.Material == b.Material
        && a.SubMesh == b.SubMesh
        && a.BoneCount == b.BoneCount
        && a.ReceivesShadows == b.ReceivesShadows
        && a.CastsShadows == b.CastsShadows
        && a.Clip == b.Clip;

    private unsafe void DrawRun(
        in DrawItem item,
        int matrix,
        int matricesEach,
        int count,
        ShaderUse use,
        Shader? replacement
    )
    {
        Shader shader = replacement ?? item.Material.Shader;
        ShaderProgram program = ProgramOf(shader, use);
        if (state.Program != program)
            gl.UseProgram(program.Id);
        if (state.Program != program || state.Material != item.Material)
            SetValues(program, item.Material.Values);
        (state.Program, state.Material) = (program, item.Material);
        SetState(shader, (use & ShaderUse.Depth) != 0);
        if (item.Clip != null)
            SetClips(program, item.Clip);

        if (shader.Kind is ShaderKind.Sky)
        {
            gl.BindVertexArray(emptyVertexArray);
            gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
            return;
        }
        GpuMesh mesh = store.Get<GpuMesh>(item.Mesh);
        if (mesh.Version != item.Mesh.Version)
            mesh.Upload(gl, item.Mesh);
        gl.BindVertexArray(mesh.VertexArray);
        gl.Uniform3(program.Instances, matrix, matricesEach, mesh.BonesPerVertex);
        SubMesh part = item.Mesh.SubMeshes[item.SubMesh];
        gl.DrawElementsInstanced(
            PrimitiveType.Triangles,
            (uint)part.IndexCount,
            DrawElementsType.UnsignedInt,
            (void*)(part.FirstIndex * sizeof(int)),
            (uint)count
        );
    }

    private unsafe void SetClips(ShaderProgram program, ClipRange innermost)
    {
        Matrix4x4* ranges = stackalloc Matrix4x4[MaxClips];
        Vector2* sharpness = stackalloc Vector2[MaxClips];
        int count = 0;
        for (ClipRange? clip = innermost; clip != null && count < MaxClips; clip = clip.Outer, count++)
            (ranges[count], sharpness[count]) = (clip.WorldToRange, clip.Sharpness);
        gl.UniformMatrix4(program.ClipRanges, (uint)count, true, (float*)ranges);
        gl.Uniform2(program.ClipSharpness, (uint)count, (float*)sharpness);
        gl.Uniform1(program.ClipCount, count);
    }

    /// <summary>The material's own value, else the one for all shaders, else the shader's.</summary>
    private void SetValues(ShaderProgram program, ShaderValues? values)
    {
        foreach (ref readonly ShaderProgram.Slot slot in program.Slots.AsSpan())
        {
            if (values == null || !values.TryGet(slot.Name, out ShaderValue value))
            {
                if (!world.RenderSettings.GlobalValues.TryGet(slot.Name, out value))
                    value = slot.Default;
            }
            Vector4 numbers =
                slot.Kind == ShaderPropertyKind.Color && program.UsesLight
                    ? ViewBlock.Light(value.Color)
                    : value.Numbers;
            switch (slot.Kind)
            {
                case ShaderPropertyKind.Texture:
                    BindTexture(slot.Unit, value.Texture);
                    break;
                case ShaderPropertyKind.Float:
                case ShaderPropertyKind.Keyword:
                    gl.Uniform1(slot.Location, numbers.x);
                    break;
                default:
                    gl.Uniform4(slot.Location, numbers.x, numbers.y, numbers.z, numbers.w);
                    break;
            }
        }
    }

    private void SetState(Shader shader, bool depthOnly)
    {
        if (state.Shader == shader && state.IsDepthOnly == depthOnly)
            return;
        (state.Shader, state.IsDepthOnly) = (shader, depthOnly);
        // A sheet with one side casts a shadow whichever way it faces.
        bool isOneSided = !shader.IsTwoSided && shader.Kind is ShaderKind.Surface or ShaderKind.Unlit;
        Switch(EnableCap.CullFace, isOneSided && !depthOnly);
        Switch(EnableCap.DepthTest, shader.TestsDepth);
        gl.DepthMask(shader.WritesDepth && shader.Kind != ShaderKind.Sky);
        gl.DepthFunc(DepthFunction.Lequal);
        Switch(EnableCap.Blend, shader.Blend != BlendMode.Opaque && !depthOnly);
        switch (shader.Blend)
        {
            case BlendMode.Alpha:
                Blend(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One);
                break;
            case BlendMode.Additive:
                Blend(BlendingFactor.SrcAlpha, BlendingFactor.One, BlendingFactor.Zero);
                break;
            case BlendMode.Multiply:
                Blend(BlendingFactor.DstColor, BlendingFactor.Zero, BlendingFactor.Zero);
                break;
        }
    }

    /// <summary>The picture's own alpha always grows towards solid, so that it can be shown over something else.</summary>
    private void Blend(BlendingFactor source, BlendingFactor target, BlendingFactor sourceAlpha) =>
        gl.BlendFuncSeparate(
            source,
            target,
            sourceAlpha,
            sourceAlpha == BlendingFactor.One ? BlendingFactor.OneMinusSrcAlpha : BlendingFactor.One
        );

    private void Switch(EnableCap what, bool on)
    {
        if (on)
            gl.Enable(what);
        else
            gl.Disable(what);
    }

    private unsafe void SetView(ViewBlock block)
    {
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, ShaderProgram.ViewBinding, viewBuffer);
        gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(ViewBlock), &block, BufferUsageARB.StreamDraw);
    }

    /// <summary>What the context was last told, to say nothing twice.</summary>
    private sealed class DrawState
    {
        public ShaderProgram? Program { get; set; }
        public Material? Material { get; set; }
        public Shader? Shader { get; set; }
        public bool IsDepthOnly { get; set; }

        public void Forget()
        {
            Program = null;
            Material = null;
            Shader = null;
        }
    }
}
