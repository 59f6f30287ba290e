/*
 * Checks how player templates are kept as files in a folder under the data folder, and which of
 * them are refused. The tests go through the shared PlayerTemplateManager, whose current id is an
 * index into its list and decides which template is read, edited or deleted. Write changes the
 * folder without the manager's knowledge, to show what it makes of foreign or damaged files.
 * PlayerTemplateController.FindFault returns the message for a refused template, or an empty text.
 */
using System.IO;
using System.Linq;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Vantro.Orvex.PlayerTemplate;
using Vantro.Orvex.PlayerTemplate.UI;
using Xunit;

namespace Vantro.Client.Tests.Tools;

public sealed class PlayerTemplateTests : EngineTest
{
    static readonly string Folder = PlayerTemplateManager.Folder;

    static PlayerTemplateManager Manager => PlayerTemplateManager.Instance;
    /// <summary>
    /// Not sorted here, so the tests also check the order the manager gives, on which the ids
    /// depend. Files is sorted, because Directory.GetFiles promises no order.
    /// </summary>
    static string[] Names => [.. Manager.Templates.Select(static template => template.templateName!)];
    static string[] Files => [.. Directory.GetFiles(AppInfo.DataFolder + Folder).Select(Path.GetFileName).Order()!];

    [Fact]
    public void DamagedFilesKeepNobodyFromTheOthers()
    {
        Write("b.json", """{"templateName":"B","officers":null,"modules":{"data":[null,{"moduleId":7}]},"unknown":1}""");
        Write("a.txt", "notes");
        Write("half.json", "{\"templateName\":\"ha");
        Write("list.json", "[1]");
        // This number doesn't fit an int, so the file fails while it is converted, though its JSON
        // is well formed.
        Write("huge.json", "{\"templateName\":\"huge\",\"playerLevel\":99999999999}");
        Write("nothing.json", "null");
        Write("nameless.json", "{}");
        Write("picture.png", "{}");
        // A text file is listed under its full file name, and "B" survives its nulls and its
        // unknown member. A file without a template name is left out, as is one with another
        // extension.
        Assert.Equal(["a.txt", "B"], Names);

        Manager.SetTemplateId(1);
        var template = Manager.GetEditModel()!;
        // The null entry is dropped, which leaves module 7; levels that aren't given become 1, and
        // the null officers become an empty list.
        Assert.Equal((7, 1, 1, 0), (template.modules.data.Single().moduleId, template.modules.data[0].level, template.playerLevel, template.officers.data.Length));
        // Damaged after it was listed: GetEditModel goes back to the file and returns null, and
        // once the changes are cancelled "B" is gone from the list too.
        Write("b.json", "{");
        Assert.Null(Manager.GetEditModel());
        Manager.CancelChanges();
        Assert.Equal(["a.txt"], Names);
    }

    [Fact]
    public void ATemplateHasOneFileWhoseNameFollowsItsOwn()
    {
        Manager.SaveFile(Named("a/b"));
        // The slash becomes an underscore in the file's name only; the template inside keeps
        // "a/b".
        Assert.Equal("""{"templateName":"a/b","playerLevel":1,"free_resources":false,"modules":{"data":[]},"researches":{"data":[]},"officers":{"data":[]},"useSafeMode":false,"completeDependencies":false}""",
            File.ReadAllText(AppInfo.DataFolder + Folder + "/a_b.json"));
        Manager.SaveFile(Named("second"));
        // The first template is still the current one after the second was saved, so the edit
        // replaces "a/b", and a_b.json goes with the old name.
        Manager.EditFile(Named("renamed"));
        Assert.Equal(["renamed", "second"], Names);
        Assert.Equal(["renamed.json", "second.json"], Files);

        Write("third.txt", "notes");
        Manager.LoadAllFiles();
        Manager.SetTemplateId(2);
        Manager.EditFile(Named("third"));
        // Editing a text file writes a JSON file beside it and leaves the text as it was.
        Assert.Equal(["renamed.json", "second.json", "third.json", "third.txt"], Files);

        Manager.SetTemplateId(0);
        Manager.DeleteFile();
        // The id stays 0 after the delete, and what was second has moved up to that place.
        Assert.Equal(("second", 0), (Manager.GetEditModel()!.templateName, Manager.CurrentTemplateId));
        Manager.DeleteFile();
        Manager.DeleteFile();
        // Three deletes have emptied the list, so the id is -1. The tuple is evaluated from left
        // to right: the id is read before the fourth delete, which only returns its message.
        Assert.Equal((-1, "The file no longer exists"), (Manager.CurrentTemplateId, Manager.DeleteFile()));
    }

    /// <summary>Some systems take "A" and "a" for one file, and no file is called "a/b".</summary>
    [Fact]
    public void NoTemplateTakesTheFileOfAnother()
    {
        Manager.SaveFile(Named("a/b"));
        Manager.SaveFile(Named("other"));
        // A new template is compared with all that are there, the current "a/b" included. "a_b"
        // would get the same file as "a/b", and "A_b" and "Other" differ from taken names only in
        // case.
        Assert.All(new[] { "a/b", "a_b", "A_b", "Other" }, static name => Assert.Equal(Taken, PlayerTemplateController.FindFault(Named(name), isNew: true)));
        // An edited template is compared only with the others, so it may keep its name or take one
        // that leads to its own file.
        Assert.All(new[] { "a/b", "a_b", "new" }, static name => Assert.Equal("", PlayerTemplateController.FindFault(Named(name), isNew: false)));
        Assert.Equal(Taken, PlayerTemplateController.FindFault(Named("other"), isNew: false));
    }

    /// <summary>
    /// Levels that are left out count as 1, so the twin modules pass the check of levels and fail
    /// only as twins. An officer is bounded by rank and not by the player's level: rank 2 allows 10
    /// and rank 5 allows 30, as the last case shows with a player of level 1.
    /// </summary>
    [Theory]
    [InlineData("{}", "The Template Name cannot be null")]
    [InlineData("""{"templateName":"x","playerLevel":51}""", "The Player Level must be between 1 and 50")]
    [InlineData("""{"templateName":"x","playerLevel":3,"modules":{"data":[{"moduleId":1},{"moduleId":2,"level":4}]}}""", "The level for Module #2 must be equal or smaller than the Player Level")]
    [InlineData("""{"templateName":"x","modules":{"data":[{"moduleId":1},{"moduleId":1}]}}""", "You have two or more instances of the same module")]
    [InlineData("""{"templateName":"x","researches":{"data":[{"researchId":1,"level":0}]}}""", "The level for Research #1 must be higher then 0")]
    [InlineData("""{"templateName":"x","officers":{"data":[{"officerId":1,"level":11,"rank":2}]}}""", "The level for Officer #1 must be lower or equal to 10")]
    [InlineData("""{"templateName":"x","officers":{"data":[{"officerId":1,"level":31,"rank":5}]}}""", "The level for Officer #1 must be lower or equal to 30")]
    [InlineData("""{"templateName":"x","officers":{"data":[{"officerId":1,"level":10,"rank":2},{"officerId":2,"level":30,"rank":5}]}}""", "")]
    public void OnlyWhatAPlayerCouldReachIsKept(string template, string fault) =>
        Assert.Equal(fault, PlayerTemplateController.FindFault(Newtonsoft.Json.JsonConvert.DeserializeObject<PlayerTemplateModel>(template)!, isNew: true));

    const string Taken = "A Template with the same Name already exists";

    static PlayerTemplateModel Named(string name) => new() { templateName = name };

    static void Write(string name, string text)
    {
        // Does nothing if the folder is there already, so each call can make sure of it.
        Directory.CreateDirectory(AppInfo.DataFolder + Folder);
        File.WriteAllText(AppInfo.DataFolder + Folder + "/" + name, text);
    }
}
