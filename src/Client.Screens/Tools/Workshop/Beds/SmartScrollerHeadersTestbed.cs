using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>A list with a header above each group of rows, which opens in its middle.</summary>
public sealed class SmartScrollerHeadersTestbed : Behaviour, IDataContextProvider
{
    const int Rows = 101;

    /// <summary>The first row of each group.</summary>
    static readonly int[] Groups = [0, 3, 8, 20, 40];

    [Stored] SmartScrollerBase _scroller;
    [Stored] int StartingIndex = 25;

    protected override void OnStarted()
    {
        _scroller.SetStartingPositionIndex(StartingIndex);
        var headers = Groups.Zip(Groups.Skip(1).Append(Rows), static (first, next) => new SimpleTuple<int, object>(first, $"{first} - {next - 1}")).ToList();
        _scroller.ClearAndGenerateContents(this, Enumerable.Range(0, Rows).Select(static row => $"{row}").ToList(), headers);
    }
}
