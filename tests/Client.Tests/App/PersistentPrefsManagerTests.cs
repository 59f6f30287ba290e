using Vantro.Client.Core;
using Xunit;

namespace Vantro.Client.Tests.App;

public sealed class PersistentPrefsManagerTests : HubTest
{
    static PersistentPrefsManager Prefs => PersistentPrefsManager.Instance;

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void WithoutTheCloudEachPlayerOfADeviceFindsTheirOwnValues(bool addsWhenWritten, bool addsWhenRead)
    {
        UserPrefs.ChangeCurrentAccount("first");
        Prefs.SetInt("level", 7, addsWhenWritten);
        Prefs.SetStringList("seen", ["a", "b"], addsWhenWritten);
        UserPrefs.ChangeCurrentAccount("second");
        Assert.Equal(0, Prefs.GetInt("level", 0, addsWhenRead));
        Assert.Empty(Prefs.GetStringList("seen", addsWhenRead));

        UserPrefs.ChangeCurrentAccount("first");
        Assert.Equal(7, Prefs.GetInt("level", 0, addsWhenRead));
        Assert.Equal(["a", "b"], Prefs.GetStringList("seen", addsWhenRead));
    }
}
