using System.Drawing;
using Vantro.Engine.Text;

namespace Vantro.Engine.Desktop.Text;

/// <summary>What the renderer draws: pixels of an atlas page on a rectangle of the screen.</summary>
/// <param name="Source">Pixels of the page, counted from its top left corner.</param>
/// <param name="Target">Pixels of the screen, y up; whole ones but for stretched pictures.</param>
public readonly record struct AtlasQuad(int Page, Rectangle Source, TextRect Target);
