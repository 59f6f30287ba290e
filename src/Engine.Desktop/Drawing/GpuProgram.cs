/*
 * Compiles one shader text twice, as vertex and as fragment stage, links both and lists the
 * uniforms that can be set one by one. The constructor does all of this and throws with the
 * driver's log when a step fails. Afterwards callers walk Uniforms or give a name, and Set picks
 * the GL call by the uniform's type. Set writes to whichever program is in use, so this one must
 * be made current before.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Text;
using Silk.NET.OpenGL;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>A shader compiled with one set of keywords.</summary>
internal sealed unsafe class GpuProgram : IDisposable
{
    /// <summary>
    /// The binding point to which the block "Frame" of each program is tied; a buffer bound there
    /// once serves them all.
    /// </summary>
    public const uint FrameBlock = 0;

    private readonly GL gl;
    private readonly Uniform[] uniforms;

    public GpuProgram(GL gl, string name, string text, IEnumerable<string> keywords)
    {
        this.gl = gl;
        Id = gl.CreateProgram();
        var vertex = Compile(ShaderType.VertexShader, "VERTEX", name, text, keywords);
        var fragment = Compile(ShaderType.FragmentShader, "FRAGMENT", name, text, keywords);
        gl.AttachShader(Id, vertex);
        gl.AttachShader(Id, fragment);
        gl.LinkProgram(Id);
        // Attached shaders are only marked here and live on until the program is deleted.
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);
        if (gl.GetProgram(Id, ProgramPropertyARB.LinkStatus) == 0)
        {
            throw new InvalidOperationException($"The shader \"{name}\" does not link: {gl.GetProgramInfoLog(Id)}");
        }

        var block = gl.GetUniformBlockIndex(Id, "Frame");
        // A shader that does not use the block has no index for it, which GL reports as the
        // largest uint.
        if (block != uint.MaxValue)
        {
            gl.UniformBlockBinding(Id, block, FrameBlock);
        }

        uniforms = ReadUniforms();
    }

    public uint Id { get; }

    public ReadOnlySpan<Uniform> Uniforms => uniforms;

    /// <summary>Sets a value by hand, for the engine's own passes.</summary>
    public void Set(string name, Vector4 value)
    {
        // Names are compared by their hash; one that the shader does not have sets nothing and
        // raises no error.
        var id = NameHash.Of(name);
        foreach (ref readonly var u in uniforms.AsSpan())
        {
            if (u.Id == id)
            {
                Set(u, value);
            }
        }
    }

    public void Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));

    public void Set(in Uniform uniform, Vector4 value)
    {
        switch (uniform.Type)
        {
            case UniformType.Float:
                gl.Uniform1(uniform.Location, value.X);
                break;
            case UniformType.FloatVec2:
                gl.Uniform2(uniform.Location, value.X, value.Y);
                break;
            case UniformType.FloatVec3:
                gl.Uniform3(uniform.Location, value.X, value.Y, value.Z);
                break;
            case UniformType.FloatVec4:
                gl.Uniform4(uniform.Location, value.X, value.Y, value.Z, value.W);
                break;
            // The cast cuts off the fraction: 2.9 becomes 2, and 0.5 becomes 0, which is false for
            // a Bool.
            case UniformType.Int or UniformType.Bool:
                gl.Uniform1(uniform.Location, (int)value.X);
                break;
        }
    }

    /// <summary>
    /// Not transposed: the rows of a Matrix4x4 become columns in the shader, so the translation in
    /// M41 to M43 lands in the last column.
    /// </summary>
    public void Set(in Uniform uniform, Matrix4x4 value) => gl.UniformMatrix4(uniform.Location, 1, false, (float*)&value);

    public void Dispose() => gl.DeleteProgram(Id);

    private uint Compile(ShaderType stage, string define, string name, string text, IEnumerable<string> keywords)
    {
        // GLSL wants the version before all else, and the defines must precede the text that tests
        // them.
        var source = new StringBuilder("#version 330 core\n").Append("#define ").Append(define).Append('\n');
        foreach (var keyword in keywords)
        {
            source.Append("#define ").Append(keyword).Append('\n');
        }

        var shader = gl.CreateShader(stage);
        gl.ShaderSource(shader, source.Append(ShaderFile.Common).Append(text).ToString());
        gl.CompileShader(shader);
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
        {
            throw new InvalidOperationException($"The {stage} \"{name}\" does not compile: {gl.GetShaderInfoLog(shader)}");
        }

        return shader;
    }

    private Uniform[] ReadUniforms()
    {
        var found = new List<Uniform>();
        // Uniform1 below writes to the program in use, so it has to be this one; it stays in use
        // afterwards.
        gl.UseProgram(Id);
        var unit = 0;
        for (var i = 0u; i < gl.GetProgram(Id, ProgramPropertyARB.ActiveUniforms); i++)
        {
            var name = gl.GetActiveUniform(Id, i, out _, out UniformType type);
            var location = gl.GetUniformLocation(Id, name);
            // Members of a uniform block have no location of their own; they are filled through a
            // buffer.
            if (location < 0)
            {
                continue;
            }

            var isTexture = type is UniformType.Sampler2D or UniformType.SamplerCube or UniformType.Sampler2DArray;
            if (isTexture)
            {
                gl.Uniform1(location, unit);
            }

            // Textures take units in the order they are found: a sampler, a float and another
            // sampler get 0, -1 and 1.
            found.Add(new Uniform(NameHash.Of(name), location, type, isTexture ? unit++ : -1));
        }

        return found.ToArray();
    }

    /// <param name="Unit">Of a texture; -1 for all else.</param>
    public readonly record struct Uniform(int Id, int Location, UniformType Type, int Unit);
}
