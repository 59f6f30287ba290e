/*
 * Checks what the hub's error handler does with an error: reload the game, sync, or neither of
 * them. The constructor first brings the game into a section, so a reload shows as a change to
 * PrepareForReentry. A sync shows as a line in the log. The second test registers handlers of its
 * own and counts which of them gets the error.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Models;
using Xunit;

namespace Vantro.Client.Tests.App;

public class GsErrorHandlerTests : HubTest
{
    const string Resync = "::DEFAULT ERROR HANDLER::";

    public GsErrorHandlerTests()
    {
        _ = LifecycleManager.Instance;
        Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_Exterior, null);
        Step(5);
    }

    /// <summary>
    /// A network error reloads even if the caller ignores it. An ignored server error syncs, except
    /// when the sync itself failed, which would go round in circles, or with code 429. HandleError
    /// does neither, and HandleErrorAndAllowReload reloads.
    /// </summary>
    [Theory]
    [InlineData(GSError.ErrorType.NETWORK, 6, CallbackErrorHandling.Ignore, "fleet", true, false)]
    [InlineData(GSError.ErrorType.SERVER, 6, CallbackErrorHandling.Ignore, "fleet", false, true)]
    [InlineData(GSError.ErrorType.SERVER, 6, CallbackErrorHandling.Ignore, "sync", false, false)]
    [InlineData(GSError.ErrorType.SERVER, 429, CallbackErrorHandling.Ignore, "fleet", false, false)]
    [InlineData(GSError.ErrorType.SERVER, 6, CallbackErrorHandling.HandleError, "fleet", false, false)]
    [InlineData(GSError.ErrorType.SERVER, 6, CallbackErrorHandling.HandleErrorAndAllowReload, "fleet", true, false)]
    public void AnErrorReloadsSyncsOrIsShown(
        GSError.ErrorType type, int code, CallbackErrorHandling handling, string path, bool reloads, bool syncs)
    {
        Hub.GsErrorHandler.OnGSError(new GSError
        {
            Type = type, Code = code, Category = "fleet", CallbackErrorHandling = handling, RequestUrl = $"http://127.0.0.1/{path}?a=1"
        });
        Step(5);

        Assert.Equal(reloads, Hub.SectionManager.CurrentSection == SectionID.PrepareForReentry);
        Assert.Equal(syncs, Log.Lines.Exists(line => line.StartsWith(Resync)));
    }

    [Fact]
    public void AFeatureHandlesItsOwnErrors()
    {
        var (exact, category) = (new Recorder(), new Recorder());
        var handler = Hub.GsErrorHandler;
        // One handler is for code 102 in the category, the other for the category as a whole. The
        // closer match goes first.
        handler.AddOverrideHandler(102, "login", exact);
        handler.AddOverrideHandler("login", category);

        handler.OnGSError(new GSError { Code = 102, Category = "login" });
        // The same code as a PlatformError goes to the category's handler, so that one has two
        // errors in the end and the exact one has one.
        handler.OnGSError(new PlatformError { Code = 102, Category = "login" });
        handler.OnGSError(new GSError { Code = 7, Category = "login" });
        Assert.Equal((1, 2), (exact.Codes.Count, category.Codes.Count));

        // Once removed, the category is free for another handler. Nothing is asserted here; the
        // add only has to succeed.
        handler.RemoveOverrideHandler(category);
        handler.AddOverrideHandler("login", exact);
    }

    sealed class Recorder : IGSErrorHandler
    {
        public readonly List<int> Codes = new();

        public void OnGSError(GSError error) => Codes.Add(error.Code);
    }
}
