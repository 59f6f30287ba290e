/*
 * An exception that differs from others by its type alone and only carries a message.
 */
using System;

namespace Vantro.OrvexServer.Services;

public class ThreatLevelException(string message) : Exception(message);
