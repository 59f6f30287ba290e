/*
 * Lays out one tile for each person in a table and shows the chosen person in all the cuts. People
 * reads and filters the table, OnStarted places the copied tiles, and a tap goes to Choose, which
 * builds a picture name for each cut. Tiles and cuts both get their pictures through Show, each in
 * a routine of its own, so they may appear at different times.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>Everybody who has a face, and whoever was tapped in all cuts.</summary>
public sealed class FaceSheet : Behaviour
{
    /// <summary>Smaller ids belong to groups and words.</summary>
    const long FirstPerson = 1000;

    /// <summary>Is copied for everybody.</summary>
    [Stored] SceneObject _tile;
    [Stored] Vector2 _spacing = new(8);
    [Stored] Label _name;

    /// <summary>Each is called like its cut, with "_grey" for somebody who isn't the player's yet.</summary>
    [Stored] List<Image> _cuts = [];

    protected override void OnStarted()
    {
        var size = ((RectTransform)_tile.Transform).Size + _spacing;
        // A row of n tiles has only n - 1 gaps, so one gap is added to the width before dividing:
        // tiles of 92 with gaps of 8 fit four times into 392, as 400 / 100.
        var columns = (int)((UiTransform!.Size.X + _spacing.X) / size.X);
        var people = People();
        for (var i = 0; i < people.Count; i++)
        {
            var (id, name) = people[i];
            var tile = Instantiate(_tile, Transform);
            ((RectTransform)tile.Transform).AnchoredPosition = new Vector2(i % columns * size.X, -(i / columns * size.Y));
            tile.GetComponent<Button>()!.Clicked.Add(() => Choose(id, name));
            Show(tile.GetComponent<Image>()!, $"tile_{id}");
        }

        _tile.SetActive(false);
        if (people.Count > 0)
            Choose(people[0].Id, people[0].Name);
    }

    /// <summary>Reads the table that lies beside the program for the server.</summary>
    static List<(string Id, string Name)> People()
    {
        // Without this table the list is empty, and then nobody is chosen at start.
        var table = Path.Combine(AppContext.BaseDirectory, "content", "server", "people.csv");
        return !File.Exists(table) ? [] : ShippedTexts.Read(File.ReadAllText(table)).Where(static row => long.TryParse(row.Key, out var id) && id >= FirstPerson)
            .Select(static row => (row.Key, row.Value[0].Translation.Replace("[", "").Replace("]", ""))).ToList();
    }

    void Choose(string id, string name)
    {
        _name.Text = name;
        foreach (var cut in _cuts)
        {
            // Puts the id behind the first part of the cut's name: "large_grey" with id 1001
            // becomes "large_1001_grey", and plain "large" becomes "large_1001".
            var parts = cut.SceneObject.Name.Split('_');
            Show(cut, string.Join('_', parts.Skip(1).Prepend(id).Prepend(parts[0])));
        }
    }

    void Show(Image image, string picture)
    {
        StartRoutine(Load());

        IEnumerator Load()
        {
            var resource = AssetBundleResource.GenerateAssetBundleResource("pictures/people/" + picture);
            yield return WaitForLoadedResource.LoadAndWait(resource, SceneObject, bootStrapLoad: true);
            if (resource.LoadedResource is Texture texture)
                image.OverrideSprite = new Sprite(texture);
        }
    }
}
