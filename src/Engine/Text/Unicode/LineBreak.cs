namespace Vantro.Engine.Text;

internal enum LineBreak : byte
{
    None,
    May,
    Must,
}
