/*
 * Gives each test a fresh hub: the constructor sets the packaged settings, drops the old hub and
 * starts a new one, and Dispose undoes it. A derived constructor runs after that and can use the
 * hub at once.
 */
using System.Reflection;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.Tests.Core;
using Vantro.Engine;

namespace Vantro.Client.Tests.App;

/// <summary>Runs each test with a hub of its own.</summary>
public abstract class HubTest : EngineTest
{
    protected HubTest()
    {
        // Set before Hub.Init, so that the settings are there when the hub starts.
        PackagedResources.Source = static (_, _) => """{"platform-version-header": "X-Version", "platform-api-key": "key", "settings_url": "http://127.0.0.1:9"}""";
        Hub.Forget();
        Hub.Init();
    }

    /// <summary>A director as the content would place it.</summary>
    protected static T Director<T>(SectionID id) where T : SectionDirectorBase, new()
    {
        var director = new SceneObject(id.ToString()).AddWhole<T>();
        // The section is a private field, so it is set by reflection after the component is made.
        typeof(SectionDirectorBase).GetField("_mySectionId", BindingFlags.NonPublic | BindingFlags.Instance)!.SetValue(director, id);
        return director;
    }

    public override void Dispose()
    {
        Hub.Forget();
        PackagedResources.Source = null;
        base.Dispose();
    }
}
