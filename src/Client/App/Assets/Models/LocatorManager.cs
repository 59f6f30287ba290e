using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Client.Utils;

/// <summary>The places of a model where something can be put, by the number in their names, such as "locator_12". Without a list it finds them itself.</summary>
public class LocatorManager : Behaviour
{
    [Stored] Transform[] _locators = [];

    Dictionary<int, Transform>? _locatorIdDictionary;

    /// <summary>Keeps the first of two with one number; those without a number are left out.</summary>
    public IReadOnlyDictionary<int, Transform> LocatorIdDictionary => _locatorIdDictionary ??= MakeDictionary();

    public Transform[] GetLocators() => _locators.Length > 0 ? _locators : _locators = GetSortedChildKeywordTransforms(Transform, "locator_", false);

    /// <summary>The children and grandchildren with the word in their names.</summary>
    public static Transform[] GetSortedChildKeywordTransforms(Transform parent, string keyword, bool sortByName)
    {
        var found = parent.Children.SelectMany(child => child.Children.Prepend(child)).Where(transform => transform.SceneObject.Name.Contains(keyword));
        return (sortByName ? found.OrderBy(transform => transform.SceneObject.Name, StringComparer.InvariantCulture) : found).ToArray();
    }

    Dictionary<int, Transform> MakeDictionary()
    {
        var locators = new Dictionary<int, Transform>();
        foreach (var locator in GetLocators())
        {
            var name = locator.SceneObject.Name;
            if (int.TryParse(name.AsSpan(name.IndexOf('_') + 1), NumberStyles.Integer, CultureInfo.InvariantCulture, out var id))
                locators.TryAdd(id, locator);
        }

        return locators;
    }
}
