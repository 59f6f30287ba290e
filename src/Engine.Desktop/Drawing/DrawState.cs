/*
 * Turns a shader's culling, depth and blending choices into OpenGL state. Apply sets all of them
 * and leaves blending to Blend, which can also be called alone with a mode. OpenGL keeps state
 * from draw to draw, so both outcomes of each switch are set outright.
 */
using Silk.NET.OpenGL;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>Sets what a shader asks of the card beside its program.</summary>
internal static class DrawState
{
    public static void Apply(GL gl, Shader shader)
    {
        if (shader.Cull == CullMode.None)
        {
            gl.Disable(EnableCap.CullFace);
        }
        else
        {
            gl.Enable(EnableCap.CullFace);
            gl.CullFace(shader.Cull == CullMode.Back ? TriangleFace.Back : TriangleFace.Front);
        }

        if (shader.TestsDepth)
        {
            gl.Enable(EnableCap.DepthTest);
        }
        else
        {
            gl.Disable(EnableCap.DepthTest);
        }

        // The mask also governs clearing: while it is false, a clear of the depth buffer does
        // nothing.
        gl.DepthMask(shader.WritesDepth);
        Blend(gl, shader.Blend);
    }

    public static void Blend(GL gl, BlendMode mode)
    {
        if (mode == BlendMode.Opaque)
        {
            gl.Disable(EnableCap.Blend);
            return;
        }

        gl.Enable(EnableCap.Blend);
        switch (mode)
        {
            case BlendMode.Alpha:
                // Alpha has its own source factor, One, so that coverage adds up: 0.5 over 0.5
                // gives 0.5 + 0.5 * 0.5 = 0.75, where SrcAlpha would give 0.5.
                gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
                break;
            case BlendMode.Premultiplied:
                gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
                break;
            case BlendMode.Additive:
                gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.One, BlendingFactor.Zero, BlendingFactor.One);
                break;
            case BlendMode.Multiply:
                gl.BlendFuncSeparate(BlendingFactor.DstColor, BlendingFactor.Zero, BlendingFactor.Zero, BlendingFactor.One);
                break;
            case BlendMode.Count:
                // Colour stays as it was and only alpha adds up: three layers of 0.25 over 0 leave
                // 0.75.
                gl.BlendFuncSeparate(BlendingFactor.Zero, BlendingFactor.One, BlendingFactor.One, BlendingFactor.One);
                break;
        }
    }
}
