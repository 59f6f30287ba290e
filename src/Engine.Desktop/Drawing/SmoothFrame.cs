/*
 * Draws a RenderTexture's picture into multisampled renderbuffers and merges the samples later, on
 * demand. Bind makes them the target and sets IsAhead; Resolve copies the colours into the
 * caller's frame and clears it, so another Resolve without a Bind between does nothing. Calls need
 * the GL context that made the buffers.
 */
using System;
using Silk.NET.OpenGL;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>Buffers with several samples a pixel. What is drawn into them reaches the texture when somebody wants to see it.</summary>
internal sealed class SmoothFrame : IDisposable
{
    private readonly GL gl;
    private readonly (uint Width, uint Height) size;
    private readonly uint id;
    private readonly uint color;
    private readonly uint depth;

    public SmoothFrame(GL gl, RenderTexture target, InternalFormat format)
    {
        this.gl = gl;
        size = ((uint)target.Width, (uint)target.Height);
        // More samples than the driver offers are a GL error: 8 wanted where 4 is the most gives
        // 4. Add reads this and size, so both come first.
        var samples = (uint)Math.Min(target.Samples, gl.GetInteger(GLEnum.MaxSamples));
        id = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, id);
        color = Add(format, FramebufferAttachment.ColorAttachment0);
        depth = target.HasDepth ? Add(InternalFormat.DepthComponent24, FramebufferAttachment.DepthAttachment) : 0;

        uint Add(InternalFormat kind, FramebufferAttachment place)
        {
            var buffer = gl.GenRenderbuffer();
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, samples, kind, size.Width, size.Height);
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);
            return buffer;
        }
    }

    /// <summary>Something was drawn that the texture doesn't show yet.</summary>
    public bool IsAhead { get; private set; }

    public void Bind()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, id);
        // Set even if no drawing follows.
        IsAhead = true;
    }

    public void BindForReading() => gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, id);

    /// <summary>Brings the picture into the texture's own frame, and leaves the current target as it was.</summary>
    public void Resolve(uint frame)
    {
        if (!IsAhead)
        {
            return;
        }

        IsAhead = false;
        var target = (uint)gl.GetInteger(GetPName.DrawFramebufferBinding);
        var isCut = gl.IsEnabled(EnableCap.ScissorTest);
        // The scissor would cut the blit too and leave old pixels outside it.
        gl.Disable(EnableCap.ScissorTest);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, id);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, frame);
        var (width, height) = ((int)size.Width, (int)size.Height);
        // The rectangles are equal because GL can't scale while it merges samples. Depth isn't
        // copied.
        gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        // Binds for reading too, so both bindings end at the former drawing target.
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, target);
        if (isCut)
        {
            gl.Enable(EnableCap.ScissorTest);
        }
    }

    public void Dispose()
    {
        gl.DeleteFramebuffer(id);
        gl.DeleteRenderbuffer(color);
        // GL ignores a 0 here, which means no depth buffer.
        gl.DeleteRenderbuffer(depth);
    }
}
