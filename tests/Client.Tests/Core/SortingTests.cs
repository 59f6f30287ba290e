using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Utils;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class SortingTests
{
    [Theory]
    [InlineData(new[] { 1, 2, 3 }, false)]
    [InlineData(new[] { 3, 1, 2 }, true)]
    [InlineData(new[] { 2, 3, 1 }, true)]
    [InlineData(new[] { 7 }, false)]
    [InlineData(new int[0], false)]
    public void SortingTellsWhetherAnythingMoved(int[] numbers, bool moved)
    {
        Assert.Equal(moved, numbers.ToList().SafeSort(Comparer<int>.Default));
        Assert.Equal(moved, ((IList)numbers).SafeSort(Comparer<object>.Default));
        Assert.Equal(numbers.Order(), numbers);
    }

    [Fact]
    public void ALongSortedListAndAnInconsistentComparerAreNoTrap()
    {
        var numbers = Enumerable.Range(0, 5000).ToList();
        Assert.False(numbers.SafeSort(Comparer<int>.Default));

        var neverEqual = Comparer<int>.Create((a, b) => a < b ? -1 : 1);
        var equals = new List<int> { 5, 5, 2, 5 };
        equals.SafeSort(neverEqual);
        Assert.Equal([2, 5, 5, 5], equals);
    }

    [Fact]
    public void KeysDecideOneAfterTheOtherAndTurnRoundTogether()
    {
        using var log = new RecordedLog();
        Comparison<object> byLength = (a, b) => ((string)a).Length.CompareTo(((string)b).Length);
        Comparison<object> byText = (a, b) => string.CompareOrdinal((string)a, (string)b);
        var sort = SortFunction.Generate("key", byLength, null!, byText);

        var words = new List<string> { "bb", "a", "aa" };
        words.SafeSort(sort);
        Assert.Equal(["a", "aa", "bb"], words);
        Assert.True(sort.Descending("aa", "bb") > 0);
        Assert.Contains(log.Lines, line => line.Contains("position 1 "));
    }

    [Fact]
    public void FilteringSkipsNothingAndTellsWhatItTookOut()
    {
        using var log = new RecordedLog();
        var output = new List<string?>();
        Assert.True(IListSorterHelper.AddRangeWithFilterPredicate(output, ["a", null, "b"], text => text == "a"));
        Assert.Equal(["a"], output);
        Assert.Empty(log.Lines);

        Assert.False(IListSorterHelper.AddRangeWithFilterPredicate(output, [], text => true));
        Assert.Equal(["IListSorterHelper::AddRangeWithFilter – Cannot add range as the input range is empty!"], log.Lines);
    }

    [Fact]
    public void PricesBeginWithWhatThePlayerLacks()
    {
        var prices = new List<ResourceCostData> { Price(4, owned: 9), Price(3, owned: 0), Price(2, owned: 9), Price(1, owned: 0) };
        prices.SortDefault();
        Assert.Equal([1, 3, 2, 4], prices.Select(price => price.Spec.SortingIndex));

        var amounts = prices.ConvertAll(price => price.Owned!);
        Assert.Equal([9, 9, 0, 0], amounts.SortByAmount().Select(resource => (int)resource.Amount));
        Assert.Equal([4, 3, 2, 1], amounts.SortByIndex(descending: true).Select(resource => resource.Spec.SortingIndex));

        static ResourceCostData Price(int index, long owned)
        {
            var spec = new ResourceSpec { Id = index, SortingIndex = index };
            return new ResourceCostData(new ResourceData(spec, 5), new ResourceData(spec, owned));
        }
    }
}
