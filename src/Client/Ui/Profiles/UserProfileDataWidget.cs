using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.UI;

[NotBuilt]
public class UserProfileDataWidget : Widget<UserProfile>
{
}
