/*
 * Compiles one shader program from the two texts below, with the given defines in front, and makes
 * it current for drawing. The constructor looks up the places of the uniforms once, and Use sets
 * them before textures are drawn. The vertex part moves positions to the screen and unpacks the
 * ink, and the fragment part samples the picture and colors it. With STENCIL defined, the result
 * is also multiplied by the alpha of a second texture.
 */
using System.Text;
using Raylib_cs;

namespace Pebblewick.Engine.Desktop;

/// <summary>Lays textures on the picture as their <see cref="Ink"/> says. Where a stencil shapes them, it takes a longer form.</summary>
sealed unsafe class PictureShader : IDisposable
{
    /// <summary>
    /// The alpha of "plus" carries two values in one byte. From 128 on, "light" is 1 and "how.y"
    /// becomes 0; the lower seven bits give "how.x", the share of gray. So 127 is fully gray and
    /// not light, 128 is light in full color, and 255 is both.
    /// </summary>
    const string VertexCode = """
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec4 times;
        layout(location = 3) in vec4 plus;
        uniform vec4 view;
        out vec2 at;
        out vec4 by;
        out vec3 add;
        out vec2 how;
        #ifdef STENCIL
        uniform vec3 stencilX, stencilY;
        out vec2 stencilAt;
        #endif

        void main()
        {
            gl_Position = vec4(position * view.xy + view.zw, 0, 1);
            at = uv;
            by = times;
            add = plus.rgb;
            float light = step(0.5, plus.a);
            how = vec2((plus.a * 255 - light * 128) / 127, 1 - light);
        #ifdef STENCIL
            stencilAt = vec2(dot(vec3(position, 1), stencilX), dot(vec3(position, 1), stencilY));
        #endif
        }
        """;

    /// <summary>
    /// The level is half the log2 of a squared length, which is the log2 of the length, less a half
    /// for sharpness: a picture drawn at a quarter of its size steps 4 texels a pixel, and 0.5 *
    /// log2(16) - 0.5 is 1.5. The lower bound keeps log2 away from zero. "add" is multiplied by the
    /// picture's alpha so that nothing shows where it is transparent. "how.y" touches only the
    /// alpha: at 0 the color stays, which adds light under premultiplied blending.
    /// </summary>
    const string FragmentCode = """
        uniform sampler2D picture;
        in vec2 at;
        in vec4 by;
        in vec3 add;
        in vec2 how;
        out vec4 color;
        #ifdef STENCIL
        uniform sampler2D stencil;
        in vec2 stencilAt;
        #endif

        // Rather sharp than soft where a picture is shrunk. The direction in which it shrinks least counts, or the middle of a nine-slice
        // that has little room would lose its edges.
        float level()
        {
            vec2 size = vec2(textureSize(picture, 0)), x = dFdx(at) * size, y = dFdy(at) * size;
            return 0.5 * log2(max(min(dot(x, x), dot(y, y)), 0.0001)) - 0.5;
        }

        void main()
        {
            vec4 own = textureLod(picture, at, level());
            vec3 mixed = mix(own.rgb, vec3(dot(own.rgb, vec3(0.299, 0.587, 0.114))), how.x);
            color = vec4(mixed * by.rgb + add * own.a, own.a * how.y) * by.a;
        #ifdef STENCIL
            color *= texture(stencil, stencilAt).a;
        #endif
        }
        """;

    readonly uint m_id;
    readonly int m_view, m_stencilX, m_stencilY, m_stencil;

    /// <summary>
    /// The defines stand between the version, which GLSL wants first, and the code, so they must
    /// end with a line break when there are any. The added zeros end the texts for C.
    /// </summary>
    public PictureShader(string defines)
    {
        const string version = "#version 330\n";
        fixed (byte* vertex = Encoding.ASCII.GetBytes(version + defines + VertexCode + '\0'), fragment = Encoding.ASCII.GetBytes(version + defines + FragmentCode + '\0'))
            m_id = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
        // Raylib answers a failure with its own plain shader.
        if (m_id == 0 || m_id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException("The graphics driver refused a shader; it must know OpenGL 3.3.");
        m_view = Locate("view\0"u8);
        m_stencilX = Locate("stencilX\0"u8);
        m_stencilY = Locate("stencilY\0"u8);
        m_stencil = Locate("stencil\0"u8);
    }

    /// <summary>
    /// The name must end with a zero, since only its address is passed on. A uniform that the
    /// program lacks, such as those of the stencil without its define, gives -1.
    /// </summary>
    int Locate(ReadOnlySpan<byte> uniform)
    {
        fixed (byte* name = uniform)
            return Rlgl.GetLocationUniform(m_id, (sbyte*)name);
    }

    /// <param name="view">Turns pixels into the units of the GPU: first the factors, then what is added.</param>
    public void Use(Vector4 view, Stencil stencil = default)
    {
        // Comes first, because uniforms are set on the program in use.
        Rlgl.EnableShader(m_id);
        Rlgl.SetUniform(m_view, &view, (int)ShaderUniformDataType.Vec4, 1);
        if (stencil.Texture != 0)
        {
            int slot = 1;
            Rlgl.SetUniform(m_stencil, &slot, (int)ShaderUniformDataType.Int, 1);
            Matrix3x2 uv = stencil.Uv;
            // The columns of the matrix, so that the shader's dot product with (x, y, 1) gives x *
            // M11 + y * M21 + M31 for the first coordinate.
            Vector3 x = new(uv.M11, uv.M21, uv.M31), y = new(uv.M12, uv.M22, uv.M32);
            Rlgl.SetUniform(m_stencilX, &x, (int)ShaderUniformDataType.Vec3, 1);
            Rlgl.SetUniform(m_stencilY, &y, (int)ShaderUniformDataType.Vec3, 1);
            Rlgl.ActiveTextureSlot(slot);
            Rlgl.EnableTexture((uint)stencil.Texture);
        }
        // Back to slot 0, or the next texture to be bound would take the stencil's place.
        Rlgl.ActiveTextureSlot(0);
    }

    public void Dispose() => Rlgl.UnloadShaderProgram(m_id);
}
