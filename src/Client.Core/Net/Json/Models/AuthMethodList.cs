using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Models;

public partial class AuthMethodList
{
    public AuthMethodList(List<AuthMethod> models) => AuthMethods = models;
}
