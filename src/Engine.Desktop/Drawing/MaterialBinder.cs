using System;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>Makes a material the one that is drawn with: program, state, values and pictures.</summary>
internal sealed class MaterialBinder : IDisposable
{
    private static readonly Texture WhiteCube = MakeWhiteCube();

    /// <summary>Samplers that read how far away all in a target is, and not its colours.</summary>
    public static readonly int SceneDepthId = NameHash.Of("_SceneDepth"), ApartDepthId = NameHash.Of("_ApartDepth");

    private readonly GL gl;
    private readonly GpuCache<Texture, GpuTexture> textures;
    private readonly GpuCache<Material, GpuMaterial> materials;

    public MaterialBinder(GL gl)
    {
        this.gl = gl;
        Programs = new ProgramSet(gl);
        textures = new(_ => new GpuTexture(gl));
        materials = new(_ => new GpuMaterial(Programs));
        ShaderVariants.Compiler = (shader, keywords) => Programs.Find(shader, keywords);
    }

    public ProgramSet Programs { get; }

    public GpuMaterial Get(Material material)
    {
        var found = materials.Get(material);
        found.Refresh(material);
        return found;
    }

    public GpuTexture Get(Texture texture)
    {
        var found = textures.Get(texture);
        found.Upload(texture);
        return found;
    }

    /// <summary>Copies all pixels to a target of the same size, which stays bound.</summary>
    public void CopyPixels(RenderTexture from, RenderTexture to)
    {
        Get(to).BindTarget(to);
        Get(from).BindForReading();
        var (width, height) = (from.Width, from.Height);
        gl.Disable(EnableCap.ScissorTest);
        gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    /// <summary>Copies how far away all is to a target, which stays bound. That has the same size unless the source has one sample a pixel.</summary>
    public void CopyDepth(RenderTexture from, RenderTexture to)
    {
        Get(to).BindTarget(to);
        Get(from).BindDepthForReading();
        gl.Disable(EnableCap.ScissorTest);
        gl.BlitFramebuffer(0, 0, from.Width, from.Height, 0, 0, to.Width, to.Height, ClearBufferMask.DepthBufferBit, BlitFramebufferFilter.Nearest);
    }

    /// <summary>Answers false when there is no program to draw with.</summary>
    /// <param name="own">Values that win over the material's.</param>
    public bool Bind(Material material, ShaderValues? own = null)
    {
        if (Get(material).Program is not { } program)
        {
            return false;
        }

        gl.UseProgram(program.Id);
        DrawState.Apply(gl, material.Shader);
        foreach (ref readonly var uniform in program.Uniforms)
        {
            if (uniform.Unit >= 0)
            {
                BindTexture(uniform, Pick(uniform.Id, material, own)?.GetTexture(uniform.Id));
            }
            else if (Pick(uniform.Id, material, own) is { } values)
            {
                if (uniform.Type == UniformType.FloatMat4)
                {
                    program.Set(uniform, values.GetMatrix(uniform.Id));
                }
                else
                {
                    program.Set(uniform, values.GetVector(uniform.Id));
                }
            }
            else if (uniform.Type != UniformType.FloatMat4)
            {
                program.Set(uniform, Vector4.Zero);
            }
        }

        return true;
    }

    public void Sweep()
    {
        textures.Sweep();
        materials.Sweep();
    }

    public void Dispose()
    {
        materials.Dispose();
        textures.Dispose();
        Programs.Dispose();
        ShaderVariants.Compiler = null;
    }

    private static ShaderValues? Pick(int id, Material material, ShaderValues? own) =>
        own is not null && own.Has(id) ? own : material.Values.Has(id) ? material.Values : Shader.Globals.Has(id) ? Shader.Globals : null;

    private static Texture MakeWhiteCube()
    {
        var cube = new Texture(1, 1, cube: true) { Name = "white cube" };
        cube.Data.AsSpan().Fill(255);
        cube.Apply();
        return cube;
    }

    private void BindTexture(in GpuProgram.Uniform uniform, Texture? texture)
    {
        if (uniform.Type == UniformType.Sampler2DArray)
        {
            // Only the atlas is one, and whoever draws with it binds it.
            return;
        }

        var wantsCube = uniform.Type == UniformType.SamplerCube;
        if (texture == null || texture!.IsCube != wantsCube)
        {
            texture = wantsCube ? WhiteCube : Texture.White;
        }

        // Chosen first: an upload binds too.
        gl.ActiveTexture(TextureUnit.Texture0 + uniform.Unit);
        var shown = Get(texture!);
        shown.Settle();
        gl.BindTexture(wantsCube ? TextureTarget.TextureCubeMap : TextureTarget.Texture2D, uniform.Id == SceneDepthId || uniform.Id == ApartDepthId ? shown.DepthId : shown.Id);
    }
}
