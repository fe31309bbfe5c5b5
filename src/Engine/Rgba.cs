/*
 * Holds a colour as four floats, opaque unless alpha is given.
 */
namespace KEL.Engine;

public readonly record struct Rgba(float R, float G, float B, float A = 1);
