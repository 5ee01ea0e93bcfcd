namespace ContentBuilder.Building;

/// <summary>An error in a source file. <c>Line</c> is 0 if unknown.</summary>
sealed record BuildError(string File, int Line, string Message)
{
    /// <summary>Formats the error so that MSBuild and IDEs link to its location.</summary>
    public override string ToString()
    {
        string place = Line > 0 ? $"({Line})" : "";
        return $"{File}{place}: error CONTENT: {Message}";
    }
}

/// <summary>Aborts the work on one source file. The build continues with the others, so that all errors are reported at once.</summary>
sealed class BuildException(IReadOnlyCollection<BuildError> errors, Exception? cause = null) : Exception(errors.First().Message, cause)
{
    public BuildException(string file, int line, string message, Exception? cause = null) : this([new BuildError(file, line, message)], cause) { }

    public IReadOnlyCollection<BuildError> BuildErrors => errors;
}

/// <summary>Collects the errors of a build.</summary>
sealed class BuildErrors
{
    readonly HashSet<BuildError> _found = [];

    public bool Any => _found.Count > 0;

    public void Add(BuildError error)
    {
        lock (_found)
        {
            _found.Add(error);
        }
    }

    /// <summary>Runs <paramref name="work"/> and records the content errors that it throws.</summary>
    public void Guard(string file, Action work)
    {
        try
        {
            work();
        }
        catch (BuildException exception)
        {
            foreach (BuildError error in exception.BuildErrors)
            {
                Add(error);
            }
        }
        catch (Exception error) when (IsContentError(error))
        {
            Add(new BuildError(file, 0, error.Message));
        }
    }

    /// <summary>True if there is an error in a file whose path contains <paramref name="path"/>.</summary>
    public bool HasErrorIn(string path)
    {
        return _found.Any(error => error.File.Replace('\\', '/').Contains(path));
    }

    public IReadOnlyList<BuildError> List()
    {
        return [.. _found.OrderBy(error => error.File, StringComparer.Ordinal).ThenBy(error => error.Line).ThenBy(error => error.Message, StringComparer.Ordinal)];
    }

    /// <summary>True for the exceptions that parsers throw on malformed input.</summary>
    static bool IsContentError(Exception error)
    {
        return error is InvalidDataException or FormatException or ArgumentException or InvalidOperationException or KeyNotFoundException or IOException or System.Xml.XmlException;
    }
}

/// <summary>A location in a source file.</summary>
readonly record struct SourceLocation(string File, int Line);
