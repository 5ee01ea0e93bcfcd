namespace ContentBuilder.Building;

/// <summary>A mistake in a source: the file, the line if it is known, and what is wrong.</summary>
sealed record BuildError(string File, int Line, string Message)
{
    /// <summary>The form in which build tools and editors lead to the place.</summary>
    public override string ToString()
    {
        string place = Line > 0 ? $"({Line})" : "";
        return $"{File}{place}: error CONTENT: {Message}";
    }
}

/// <summary>Stops the work on one source. The others go on, so that all mistakes are told at once.</summary>
sealed class BuildException(IReadOnlyCollection<BuildError> errors, Exception? cause = null) : Exception(errors.First().Message, cause)
{
    public BuildException(string file, int line, string message, Exception? cause = null) : this([new BuildError(file, line, message)], cause) { }

    public IReadOnlyCollection<BuildError> BuildErrors => errors;
}

/// <summary>All mistakes of a build.</summary>
sealed class BuildErrors
{
    readonly HashSet<BuildError> _found = [];

    public bool Any => _found.Count > 0;

    public void Add(BuildError fault)
    {
        lock (_found)
        {
            _found.Add(fault);
        }
    }

    /// <summary>Does a piece of work on a source, and keeps what goes wrong with it.</summary>
    public void Guard(string file, Action work)
    {
        try
        {
            work();
        }
        catch (BuildException stopped)
        {
            foreach (BuildError fault in stopped.BuildErrors)
            {
                Add(fault);
            }
        }
        catch (Exception error) when (IsMistakeInSource(error))
        {
            Add(new BuildError(file, 0, error.Message));
        }
    }

    /// <summary>Whether something is wrong in a file or folder whose path holds these words.</summary>
    public bool Concern(string path)
    {
        return _found.Any(fault => fault.File.Replace('\\', '/').Contains(path));
    }

    public IReadOnlyList<BuildError> List()
    {
        return [.. _found.OrderBy(fault => fault.File, StringComparer.Ordinal).ThenBy(fault => fault.Line).ThenBy(fault => fault.Message, StringComparer.Ordinal)];
    }

    /// <summary>What readers throw when an author wrote something that they do not understand.</summary>
    static bool IsMistakeInSource(Exception error)
    {
        return error is InvalidDataException or FormatException or ArgumentException or InvalidOperationException or KeyNotFoundException or IOException or System.Xml.XmlException;
    }
}

/// <summary>A line of a source.</summary>
readonly record struct Place(string File, int Line);
