using Vantro.Client.Tests.Core;
using Vantro.Client.UI;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Ui;

public class ErrorMessageTests : EngineTest
{
    [Theory]
    [InlineData(3, "alliances_invite_error_full_body", false)]
    [InlineData(5, "alliances_invite_error_deleted_body", true)]
    public void AnInvitationLeavesTheListWhenItsAllianceIsGone(int code, string words, bool acts)
    {
        var message = new AllianceInviteErrorMessageCreator().CreateMessage(new GSError { Code = code }, [new AllianceProfile()]);

        Assert.Equal((words, acts), (message.DescriptionContext.Identifier, message.OnSelection != null));
    }
}
