using System;

namespace Vantro.Orvex.PlayerTemplate.UI;

/// <summary>Plays as somebody who has got as far as another player, who stays unchanged.</summary>
public class UserIDSelect : TemplateSignIn
{
    [Stored] TextField _userIdInputField;

    protected override long Action => PlayerTemplateManager.CloneAction;

    protected override void Make(IPlayerMaker maker, int world, Action<(string Email, string Password)?> made) => maker.MakeLike(world, _userIdInputField.Text.Trim(), made);
}
