using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Vantro.Client.Utils;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.App;

/// <summary>Templates inside a template.</summary>
public sealed class NestedPrefabTests : HubTest
{
    [Fact]
    public void InnerTemplatesAreBuiltOnceWithWhatDiffersInThem()
    {
        var lamp = Template("lamp", out var light);
        var outer = SceneObject.NewTemplate("hall");
        var controller = outer.AddComponent<NestedPrefabController>();
        Set(controller, "m_childItems", new List<NestedPrefabData>
        {
            Nested("left", 1, lamp),
            Nested("right", 2, lamp, Change(light, "Title", "red"), Change(light, "Strength", "2.5"), Change(light, "Words.Array.size", "3"),
                Change(light, "Words.Array.data[2]", "third"), Change(light, "Words.Array.data[9]", "lost"), Change(light, "Other", "1", light), Change(light, "Secret", "told"))
        });

        var hall = EngineObject.Instantiate(outer);
        hall.SetActive(false);
        hall.SetActive(true);

        Assert.Equal(["left", "right"], hall.Transform.Children.Select(child => child.Name));
        var (left, right) = (hall.Transform.Children[0].GetComponent<Lamp>(), hall.Transform.Children[1].GetComponent<Lamp>());
        Assert.Equal(("white", 1f), (left.Title, left.Strength));
        Assert.Equal(("red", 2.5f, "a,,third", ""), (right.Title, right.Strength, string.Join(',', right.Words), right.Secret));
        Assert.Same(left, right.Other);
        Assert.Empty(Log.Lines);
    }

    static SceneObject Template(string name, out Lamp lamp)
    {
        var template = SceneObject.NewTemplate(name);
        lamp = template.AddComponent<Lamp>();
        Set(template.AddComponent<NestedPrefabChild>(), "m_componentRefs", new Component[] { lamp });
        return template;
    }

    static NestedPrefabData Nested(string name, int id, SceneObject template, params PrefabModification[] modifications)
    {
        var nested = new NestedPrefabData();
        Set(nested, "name", name);
        Set(nested, "id", id);
        Set(nested, "m_prefab", template);
        Set(nested, "m_modifications", modifications);
        return nested;
    }

    static PrefabModification Change(Component target, string path, string value, EngineObject reference = null) =>
        new() { target = target, propertyPath = path, value = value, objectReference = reference };

    /// <summary>As content does it.</summary>
    static void Set(object owner, string field, object value) =>
        owner.GetType().GetField(field, BindingFlags.NonPublic | BindingFlags.Instance)!.SetValue(owner, value);

    sealed class Lamp : Behaviour
    {
        [Stored] public string Title = "white";
        [Stored] public float Strength = 1;
        [Stored] public List<string> Words = ["a"];
        [Stored(Optional = true)] public Lamp Other;
        public string Secret = "";
    }
}
