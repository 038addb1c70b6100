namespace Kestova.Career;

/// <summary>A branch was taken that must never be taken.</summary>
public class VornShouldNotBeHereException(string? message = null) : Exception(message);

/// <summary>A switch met a value that it doesn't handle.</summary>
public class UnexpectedSwitchCaseException(string? message = null) : Exception(message);
