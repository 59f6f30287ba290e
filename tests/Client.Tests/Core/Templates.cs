using System.Linq;
using System.Reflection;
using Vantro.Engine;

namespace Vantro.Client.Tests.Core;

static class Templates
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Adds a component as a template would: each part that it must have is there.</summary>
    public static T AddWhole<T>(this SceneObject place) where T : Component, new()
    {
        var shown = place.ActiveSelf;
        place.SetActive(false);
        var component = place.AddComponent<T>();
        for (var type = typeof(T); type != typeof(Component); type = type.BaseType!)
            foreach (var field in type.GetFields(Own).Where(field => field.GetCustomAttribute<StoredAttribute>() is { Optional: false } && field.GetValue(component) == null))
                field.SetValue(component, Part(field));
        place.SetActive(shown);
        return component;
    }

    static object? Part(FieldInfo field) => field.FieldType switch
    {
        { IsAbstract: true } => null,
        var type when type == typeof(SceneObject) => new SceneObject(field.Name),
        var type when type.IsSubclassOf(typeof(Component)) => new SceneObject(field.Name).AddComponent(type),
        var type when type.IsSubclassOf(typeof(SettingsAsset)) => SettingsAsset.Create(type),
        _ => null
    };
}
