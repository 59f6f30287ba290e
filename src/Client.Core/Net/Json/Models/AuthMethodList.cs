using System.Collections.Generic;
using Vantro.OrvexPlatform.Services;

namespace Vantro.OrvexPlatform.Models;

public partial class AuthMethodList
{
    public AuthMethodList(List<AuthMethod> models) => AuthMethods = models;
}
