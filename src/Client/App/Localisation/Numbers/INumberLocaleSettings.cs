/*
 * Says whether numbers are abbreviated, and to how many decimals they are cut.
 */
namespace Vantro.Client.UI;

public interface INumberLocaleSettings
{
    int SignificantDecimals { get; }
    bool TruncateDecimals { get; }
    bool AbbreviateNumbers { get; }
}
