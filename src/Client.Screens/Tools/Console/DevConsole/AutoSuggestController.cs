using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>Lists what an object has: its components, fields, properties, and the methods that take nothing.</summary>
public class AutoSuggestController : DevConsoleElement
{
    /// <summary>More than anybody reads; each is an object of the scene.</summary>
    const int Most = 120;

    [Stored] RectTransform _autoSuggestContentArea;
    [Stored] AutoSuggestItem _autoSuggestPrefab;
    [Stored] ScrollView _scroller;

    /// <summary>Null when nothing is listed.</summary>
    public string? FirstSuggestion { get; private set; }

    /// <param name="obj">Null empties the list. Of many objects it lists the names.</param>
    /// <param name="begun">What was typed of a name: those that begin with it come first, and those without it not at all.</param>
    public void AddAutoSuggestItems(object? obj, string begun)
    {
        foreach (var item in _autoSuggestContentArea.Children)
            Destroy(item.SceneObject);
        var members = (obj is IEnumerable<SceneObject> objects ? objects.Select(static one => (one.Name, AutoSuggestItemType.BEHAVIOUR)).Distinct() : ListMembers(obj))
            .Where(member => member.Item1.Contains(begun, StringComparison.OrdinalIgnoreCase))
                .OrderBy(member => !member.Item1.StartsWith(begun, StringComparison.OrdinalIgnoreCase)).Take(Most).ToList();
        FirstSuggestion = members.Count > 0 ? members[0].Item1 : null;
        foreach (var (name, type) in members)
            AddAutoSuggestItem(name, type);
        _scroller.VerticalPosition = 1;
    }

    static IEnumerable<(string Name, AutoSuggestItemType Type)> ListMembers(object? obj)
    {
        if (obj == null)
            return [];

        var components = obj is SceneObject scene ? scene.Components.Select(static component => (component.GetType().Name, AutoSuggestItemType.BEHAVIOUR)) : [];
        var type = obj.GetType();
        return components
            .Concat(type.GetFields(DevConsoleInput.All).Where(static field => !field.Name.StartsWith('<')).Select(static field => (field.Name, AutoSuggestItemType.FIELD)))
            .Concat(type.GetProperties(DevConsoleInput.All).Where(static property => property.GetIndexParameters().Length == 0)
                .Select(static property => (property.Name, AutoSuggestItemType.PROPERTY)))
            .Concat(type.GetMethods(DevConsoleInput.All).Where(static method => !method.IsSpecialName && method.GetParameters().Length == 0)
                .Select(static method => (method.Name + "()", AutoSuggestItemType.METHOD)));
    }

    void AddAutoSuggestItem(string itemName, AutoSuggestItemType type)
    {
        var item = Instantiate(_autoSuggestPrefab.SceneObject, _autoSuggestContentArea).GetComponent<AutoSuggestItem>()!;
        item.SetDevConsoleController(ConsoleController);
        item.SetData(itemName, type);
        item.SceneObject.SetActive(true);
    }
}
