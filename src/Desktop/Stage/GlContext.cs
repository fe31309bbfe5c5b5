using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace KEL.Desktop;

/// <summary>A hidden window whose only use is to draw into textures. It needs no display.</summary>
internal sealed unsafe class GlContext
{
    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* context;

    private GlContext(SDL_Window* window, SDL_GLContextState* context)
    {
        this.window = window;
        this.context = context;
        Gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));
    }

    public GL Gl { get; }

    /// <summary>Null when this machine can't draw in three dimensions.</summary>
    public static GlContext? Open()
    {
        // The player's screen may go dark, however long the game is open.
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        // An old card may know less than Mesa draws without any.
        foreach (var (driver, inSoftware) in new[] { ("offscreen", false), (null, false), ("offscreen", true) })
        {
            if (inSoftware)
                SDL_setenv_unsafe("LIBGL_ALWAYS_SOFTWARE", "1", 1);
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, driver);
            if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
                continue;
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
            var window = SDL_CreateWindow("Stage", 16, 16, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
            var context = window is null ? null : SDL_GL_CreateContext(window);
            if (context is not null)
            {
                // Windows hands out whatever an old driver has.
                var opened = new GlContext(window, context);
                if (opened.Gl.GetInteger(GetPName.MajorVersion) * 10 + opened.Gl.GetInteger(GetPName.MinorVersion) >= 33)
                    return opened;
                SDL_GL_DestroyContext(context);
            }
            if (window is not null)
                SDL_DestroyWindow(window);
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        }
        return null;
    }

    /// <summary>A context belongs to one thread at a time: take it, draw, and let it go.</summary>
    public void Take() => SDL_GL_MakeCurrent(window, context);

    public void Release() => SDL_GL_MakeCurrent(window, null);
}
