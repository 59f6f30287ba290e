using System.Reflection;
using Vantro.Client.Core;
using Vantro.Client.SceneManagement;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.Core;
using Xunit;

namespace Vantro.Client.Tests.App;

public class MasterSceneTests : HubTest
{
    [Fact]
    public void TheFirstSceneMakesTheHubAndLeadsToTheLogin()
    {
        Hub.Forget();
        PackagedResources.Source = static (_, _) => """{"is_testing": true}""";
        var (canvas, spinner, master) = (new SceneObject("canvas"), new SceneObject("spinner"), new SceneObject("master"));
        canvas.SetActive(false);
        spinner.SetActive(false);
        master.SetActive(false);
        var controller = master.AddComponent<MasterSceneController>();
        Set("_uiCanvas", canvas);
        Set("_spinnerGroup", spinner);

        master.SetActive(true);
        _ = LifecycleManager.Instance;
        Assert.True(Hub.Initialized && spinner.ActiveSelf);

        var app = Hub.App;
        Hub.Init();
        Assert.Same(app, Hub.App);
        Assert.Equal(["HUB is already initialized!"], Log.Lines);
        Log.Lines.Clear();

        Step();
        Assert.Equal(SectionID.Login, Hub.SectionManager.CurrentSection);

        Finish(OrvexSceneNames.Login);
        Assert.False(canvas.ActiveSelf);
        Finish(OrvexSceneNames.Starbase);
        Assert.True(canvas.ActiveSelf);
        Assert.Empty(Log.Lines);

        void Set(string field, SceneObject value) =>
            typeof(MasterSceneController).GetField(field, BindingFlags.NonPublic | BindingFlags.Instance)!.SetValue(controller, value);
    }

    static void Finish(string scene) => SceneTransitionManagerEvents.TriggerOnSceneEndLoad(new SceneChangeRequest { SceneName = scene });
}
