using System;

namespace Vantro.OrvexServer.Models;

public class CachedModelException(string message) : Exception(message);
