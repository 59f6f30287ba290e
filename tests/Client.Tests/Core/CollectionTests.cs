/*
 * Checks the collections and extension methods that the client adds to those of .NET, above all
 * where they differ from what one would expect. Each test builds its own small collections and
 * compares what is left in them.
 */
using System.Collections.Generic;
using System.Linq;
using LRUCache;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class CollectionTests
{
    [Fact]
    public void AFullCacheGivesUpWhatWasUsedLeastRecently()
    {
        var cache = new LRUCache<string, int>(2);
        cache.Add("a", 1);
        cache.Add("b", 2);
        // Get counts as a use but TryGetValue does not, so b is the oldest when c arrives.
        cache.Get("a");
        cache.TryGetValue("b", out _);
        cache.Add("c", 3);
        Assert.Equal(["a", "c"], cache.Keys.Order());

        // Writing to a key that is already there does not count as a use either. The entry a stays
        // the oldest and goes when d comes, after which Get returns the default, 0.
        cache["a"] = 4;
        cache["d"] = 5;
        Assert.Equal(["c", "d"], cache.Keys.Order());
        Assert.Equal(0, cache.Get("a"));
    }

    [Fact]
    public void ReplacingAnEntryOfAFullCacheAlsoCostsTheOldest()
    {
        var cache = new LRUCache<char, int>(3);
        // The second b finds the cache full and pushes out a, although b needs no new place. Two
        // entries remain in a cache for three.
        foreach (var key in "abcb")
            cache.Add(key, 0);
        Assert.Equal("bc", string.Concat(cache.Keys.Order()));
    }

    [Fact]
    public void MembersOfAnEnumThatShareANumberAreOneKey()
    {
        // Sunday is 0 and Saturday is 6, and both give 0 modulo 6, so they are one key. Monday
        // gives 1.
        var names = new Dictionary<System.DayOfWeek, string>(new EnumEqualityComparer<System.DayOfWeek>(static day => (int)day % 6)) { [System.DayOfWeek.Sunday] = "free" };
        Assert.Equal("free", names[System.DayOfWeek.Saturday]);
        Assert.False(names.ContainsKey(System.DayOfWeek.Monday));
    }

    [Fact]
    public void ListsAndDictionariesCombine()
    {
        ICollection<int> numbers = new List<int> { 1, 2, 1, 3 };
        numbers.RemoveRange([1, 1, 4]);
        Assert.Equal([2, 3], numbers);

        var others = new HashSet<int> { 2 };
        // Both methods keep repeated items, unlike Intersect and Except of LINQ.
        Assert.Equal([2, 2], new[] { 1, 2, 2, 3 }.Intersection(others));
        Assert.Equal([1, 3], new[] { 1, 2, 2, 3 }.Exception(others));

        var counts = new Dictionary<string, int> { ["a"] = int.MaxValue };
        // Add sums the values of shared keys and wraps on overflow: int.MaxValue + 1 becomes
        // int.MinValue. Merge only brings in new keys, so a keeps its value there.
        counts.Add(new Dictionary<string, int> { ["a"] = 1, ["b"] = 5 });
        Assert.True(counts.ContentEquals(new Dictionary<string, int> { ["b"] = 5, ["a"] = int.MinValue }));
        counts.Merge(new Dictionary<string, int> { ["a"] = 1, ["c"] = 2 });
        Assert.True(counts.ContentEquals(new Dictionary<string, int> { ["a"] = int.MinValue, ["b"] = 5, ["c"] = 2 }));
    }

    [Fact]
    public void ADictionaryOfTheContentIsFilledFromItsLists()
    {
        var numbers = new SerializableDictionary<string, int> { ["a"] = 1, ["b"] = 2 };
        numbers.OnBeforeSerialize();
        numbers["c"] = 3;
        // The dictionary is rebuilt from the lists written before, so c, which came later, is
        // lost.
        numbers.OnAfterDeserialize();
        Assert.Equal(["a", "b"], numbers.Keys);

        numbers.InternalValues.RemoveAt(0);
        Assert.StartsWith("there are 2 keys and 1 values", Assert.Throws<System.Exception>(numbers.OnAfterDeserialize).Message);
        // It is emptied before the exception, so no old entries remain.
        Assert.Empty(numbers);
    }
}
