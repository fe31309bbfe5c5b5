/*
 * Builds OpenGL programs from embedded GLSL sources, once for each kind. A request returns the
 * stored program, or compiles both stages, links them and stores the result. Each program likewise
 * looks up a uniform's place once and remembers it. The context behind gl must be current on the
 * calling thread.
 */
using Silk.NET.OpenGL;

namespace KEL.Desktop;

/// <summary>One small program for each kind of surface; a single one with branches costs a quarter more.</summary>
internal sealed class Shaders(GL gl)
{
    internal sealed class Program(GL gl, uint id)
    {
        private readonly Dictionary<string, int> places = [];
        public uint Id { get; } = id;

        public int this[string uniform]
        {
            get
            {
                // A uniform that the linked program doesn't use gives -1, which is kept too;
                // OpenGL ignores values set there.
                if (!places.TryGetValue(uniform, out var at))
                    places[uniform] = at = gl.GetUniformLocation(Id, uniform);
                return at;
            }
        }
    }

    private readonly Dictionary<string, Program> programs = [];

    /// <summary>Kinds are "Shadow", "Outline", "Edge" or a material's shader, with its pattern behind a space.</summary>
    public Program this[string kind]
    {
        get
        {
            if (programs.TryGetValue(kind, out var program))
                return program;
            // GLSL wants the version first, so the defines follow it. Each word of the kind
            // becomes one: "A B" defines A and B in both stages.
            var defines = "#version 330 core\n" + string.Concat(kind.Split(' ').Select(word => $"#define {word}\n"));
            var id = gl.CreateProgram();
            // Both stages of "Edge" come from the same source; only the vertex stage gets Corners,
            // which tells them apart.
            var vertex = Compile(ShaderType.VertexShader,
                kind == "Edge" ? defines + "#define Corners\n" + Source("edge.glsl") : defines + Source("vertex.glsl"), kind);
            var fragment = Compile(ShaderType.FragmentShader, defines + (kind == "Edge" ? Source("edge.glsl")
                : Source("fragment.glsl").Replace("//surface", Source("surface.glsl")).Replace("//marks", Source("marks.glsl"))), kind);
            gl.AttachShader(id, vertex);
            gl.AttachShader(id, fragment);
            gl.LinkProgram(id);
            if (gl.GetProgram(id, ProgramPropertyARB.LinkStatus) == 0)
                throw new InvalidOperationException($"Shader {kind}: {gl.GetProgramInfoLog(id)}");
            // Once linked, the program no longer needs them; OpenGL frees them when they are no
            // longer attached.
            gl.DeleteShader(vertex);
            gl.DeleteShader(fragment);
            return programs[kind] = new(gl, id);
        }
    }

    private uint Compile(ShaderType type, string source, string kind)
    {
        var id = gl.CreateShader(type);
        gl.ShaderSource(id, source);
        gl.CompileShader(id);
        if (gl.GetShader(id, ShaderParameterName.CompileStatus) == 0)
            throw new InvalidOperationException($"Shader {kind}: {gl.GetShaderInfoLog(id)}");
        return id;
    }

    private static string Source(string name)
    {
        using var stream = typeof(Shaders).Assembly.GetManifestResourceStream("Stage." + name)!;
        return new StreamReader(stream).ReadToEnd();
    }
}
