using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Client.Settings.Runtime;
using Vantro.Engine;
using Vantro.OrvexPlatform.Models;
using Xunit;

namespace Vantro.Client.Tests.App;

public class QualityTests : HubTest
{
    static readonly RAMConfig Ram = new() { QualityThresholdHD = 3500, QualityThresholdLD = 2000 };

    [Theory]
    [InlineData(RuleType.GPU, "GPU-640", "GPU-640", QualityManagerSetting.MD)]
    [InlineData(RuleType.GPU, "GPU-640", "GPU-6400", QualityManagerSetting.HD)]
    [InlineData(RuleType.DeviceModel, "Maker Phone 9", "", QualityManagerSetting.MD)]
    [InlineData(RuleType.APIVersion, "OpenGL ES 3.2", "", QualityManagerSetting.MD)]
    [InlineData(RuleType.APIVersion, "OpenGL ES 3.1", "", QualityManagerSetting.HD)]
    [InlineData(RuleType.Chipset, "GPU-76, , chip-9", "GPU-76", QualityManagerSetting.MD)]
    [InlineData(RuleType.Chipset, "GPU-76,,,", "GPU-76", QualityManagerSetting.HD)]
    public void TheFirstRuleThatFitsDecides(RuleType type, string option, string gpu, QualityManagerSetting expected)
    {
        var rule = new RuleConfig { RuleType = type, Options = [option], Settings = new SettingsConfig { Quality = QualityManagerSetting.MD } };
        Assert.Equal(expected, Detect(4096, gpu, rule));
    }

    [Theory]
    [InlineData(4096, QualityManagerSetting.HD)]
    [InlineData(3000, QualityManagerSetting.MD)]
    [InlineData(1800, QualityManagerSetting.LD)]
    public void WithoutARuleTheMemoryDecides(int memory, QualityManagerSetting expected) => Assert.Equal(expected, Detect(memory, "any"));

    [Theory]
    [InlineData(QualityManagerSetting.HD, 2400, 1080, 1920, 863)]
    [InlineData(QualityManagerSetting.MD, 2400, 1080, 1280, 576)]
    [InlineData(QualityManagerSetting.MD, 1280, 720, 1280, 720)]
    public void WeakerLevelsDrawLessOfALargeDisplay(QualityManagerSetting level, int width, int height, int targetWidth, int targetHeight)
    {
        _ = GameSettingsManager.Instance;
        QualityManager.Instance.QualitySetting = level;
        Assert.Equal(new Resolution(targetWidth, targetHeight), QualityManager.Instance.ResolveTarget(new Resolution(width, height)));
    }

    [Fact]
    public void TheServersRulesAreAskedOnceAndTheSettingsFollow()
    {
        Scenes.Builder = static _ => static _ => { };
        Scenes.Load("first");
        var config = new QualityConfig { Rules = [], RAMConfig = new RAMConfig { QualityThresholdHD = -1, QualityThresholdLD = -1 }, DefaultQuality = QualityManagerSetting.MD };
        QualityManager.Instance.SetQualityConfig(config);
        Assert.Equal("md", QualityManager.Instance.BundleVariant);
        Assert.Contains("SHADER_MD", Shader.GlobalKeywords);
        Assert.DoesNotContain("SHADER_HD", Shader.GlobalKeywords);

        config.DefaultQuality = QualityManagerSetting.HD;
        QualityManager.Instance.SetQualityConfig(config);
        Assert.Equal(QualityManagerSetting.MD, QualityManager.Instance.QualitySetting);

        Scenes.Load("next");
        var rate = GameSettingsManager.Instance.GetSetting<TargetFPSUserSetting>();
        rate.Set(TargetFPS.FPS60);
        rate.Push(TargetFPS.FPS30);
        Assert.Equal(30, Clock.TargetFrameRate);
        rate.Restore();
        Assert.Equal(60, Clock.TargetFrameRate);
        Assert.Equal(60, Preferences.GetInt("QualityManager/TargetFPSUserSetting"));
        rate.RestoreDefault();

        Assert.True(QualityManager.Instance.CanPromptQuality);
        QualityManager.Instance.SetPlayerChosenQuality(QualityManagerSetting.LD);
        Assert.False(QualityManager.Instance.CanPromptQuality);
        Assert.Equal("ld", Hub.AssetBundles.AssetBundleManager.ActiveVariants.ToCommaSeparatedValues());
    }

    /// <summary>Or a game would begin with what another one has left in the same process.</summary>
    [Fact]
    public void ASessionBeginsWithTheLevelThatIsStored()
    {
        _ = GameSettingsManager.Instance;
        QualityManager.Instance.QualitySetting = QualityManagerSetting.LD;
        Preferences.DeleteAll();
        Hub.Forget();
        Assert.Equal(QualityManagerSetting.Auto, GameSettingsManager.QualitySetting.Get());
    }

    /// <summary>Each session begins with the settings of its level. What follows from a low one isn't the player's choice.</summary>
    [Fact]
    public void PicturesAreSharpAgainAfterALowLevel()
    {
        _ = GameSettingsManager.Instance;
        Quality.Anisotropic = AnisotropicFiltering.Enable;
        foreach (var (level, filtering) in new[] { (QualityManagerSetting.LD, AnisotropicFiltering.Disable), (QualityManagerSetting.HD, AnisotropicFiltering.Enable) })
        {
            QualityManager.Instance.QualitySetting = level;
            new AnisotropicUserSetting().Init();
            Assert.Equal(filtering, Quality.Anisotropic);
        }
    }

    /// <summary>Preferences can be damaged, and no program can draw 0 pictures a second.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-7)]
    [InlineData(60)]
    public void ARateThatMeansNothingIsTheUsualOne(int stored)
    {
        const string key = "QualityManager/TargetFPSUserSetting";
        Preferences.SetInt(key, stored);
        var rate = new TargetFPSUserSetting();
        rate.Init();
        Assert.Equal(stored == 60 ? 60 : 30, Clock.TargetFrameRate);
        rate.RestoreDefault();
        Assert.False(Preferences.Has(key));
    }

    static QualityManagerSetting Detect(int memory, string gpu, params List<RuleConfig> rules)
    {
        var analyzer = new HardwareAnalyzer { QualityConfig = new QualityConfig { Rules = rules, RAMConfig = Ram, DefaultQuality = QualityManagerSetting.MD } };
        return analyzer.DetectQualityForHardware("Phone 9", gpu, "board", "chip-9", "OpenGL ES 3.2 build 415", memory).Quality;
    }
}
