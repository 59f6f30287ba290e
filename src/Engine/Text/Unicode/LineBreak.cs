namespace Vantro.Engine.Text;

internal enum LineBreak : byte
{
    None,

    /// <summary>Only where no better place is near.</summary>
    InNeed,
    May,
    Must,
}
