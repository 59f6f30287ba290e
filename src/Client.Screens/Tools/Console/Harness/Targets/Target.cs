/*
 * Turns a command into the scene object it is about. A click on a text is handled first; otherwise
 * Find goes by id, named tag, hierarchy path, name path or text, in that order. Only the first one
 * filled in counts: when it finds nothing, no later one is tried.
 */
using System;
using System.Linq;

namespace Halvane.Tessaro;

/// <summary>Finds what a command is about, by the first of its ways that is filled in.</summary>
public static class Target
{
    /// <summary>Null when it isn't in the scenes now, or when the command names nothing.</summary>
    public static SceneObject? Find(TessaroCommand command)
    {
        // TargetIndex chooses among equal visible texts here, counted from 1, and 0 means the
        // first. Further down it chooses an item below the found object instead.
        if (command is { CommandType: TessaroCommandType.ClickTextElement, TargetText: { } words })
            return Find<Label>(label => label.Layout.Text == words && label.IsVisible(), Math.Max(1, command.TargetIndex));

        var found = command switch
        {
            { TargetAutomationId: { Length: > 0 } id } => Find<AutomationTag>(tag => tag.AutomationId == id),
            { TargetNamedTag: { Length: > 0 } name } => Find<NamedTargetTag>(tag => tag.TargetName == name),
            { TargetHierarchyPath: { Depth: > 0 } path } => path.Find(),
            { TargetPath: { Length: > 0 } path } => Find<Transform>(place => EndsWith(place, path.Split('/'))),
            { TargetText: { Length: > 0 } text } => Find<Label>(label => label.Layout.Text == text && label.IsVisible()),
            _ => null
        };
        return found != null && command.TargetIndex > 0 ? CollectionTargeting.GetIndexedCollectionItem(found, command.TargetIndex) : found;
    }

    static SceneObject? Find<T>(Func<T, bool> isMeant, int number = 1) where T : Component =>
        Scenes.FindAll<T>().Where(isMeant).ElementAtOrDefault(number - 1) is { } found ? found.SceneObject : null;

    /// <summary>
    /// Compares from the last name upwards, so "Menu/Play" fits any Play directly below a Menu,
    /// however deep.
    /// </summary>
    static bool EndsWith(Transform? place, string[] names)
    {
        for (var i = names.Length - 1; i >= 0; i--, place = place.Parent)
        {
            if (place == null || place.SceneObject.Name != names[i])
                return false;
        }

        return true;
    }
}
