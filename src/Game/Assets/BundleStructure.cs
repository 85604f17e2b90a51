namespace Pebblewick;

/// <summary>The list of all bundles of the build.</summary>
public sealed class BundleStructure
{
    const string StoredList = "UpgradedBundleStructure", ClearVersions = "NeedClearLocalBundleVersion";

    static BundleStructure? s_instance;

    public int Version;
    public string packagePrefix = "";
    public string packageSuffix = "";
    public List<Bundle> Bunldes = [];

    public sealed class Bundle
    {
        /// <summary>Folder "/" file, as callers use it.</summary>
        public string name = "";

        public ulong fileSize;

        /// <summary>In the order in which they are opened.</summary>
        public List<ImageAtlas> atlas = [];

        /// <summary>Lies in the package.</summary>
        public bool local;
    }

    public sealed class ImageAtlas
    {
        public string name = "";
    }

    /// <summary>The list of this run; a stored newer one wins over the packaged one.</summary>
    public static BundleStructure Instance => s_instance ??= Stored() ?? Packaged();

    public static Bundle? Find(string bundleName) => Instance.Bunldes.Find(bundle => bundle.name == bundleName);

    /// <summary>Texts of a newer list, for the next start.</summary>
    public static string UpgradedBundleStructure
    {
        get => Preferences.GetText(StoredList);
        set => Preferences.Set(StoredList, value);
    }

    /// <summary>The versions of the package must be read again at the next start.</summary>
    public static bool NeedClearLocalBundleVersion
    {
        get => Preferences.Has(ClearVersions);
        set
        {
            if (value)
                Preferences.Set(ClearVersions, 1);
            else
                Preferences.Delete(ClearVersions);
        }
    }

    /// <summary>The file name of a bundle in the package and on the servers.</summary>
    public static string GetBundlePackageName(string bundleName) => Instance.PackageName(bundleName);

    string PackageName(string bundleName)
    {
        if (string.IsNullOrWhiteSpace(packagePrefix))
            return bundleName + packageSuffix.Trim();
        if (bundleName.Split('/') is [string folder, string file])
            return $"{folder}/{packagePrefix}_{file}{packageSuffix.Trim()}";
        GameDebug.LogError(nameof(BundleStructure), $"Bundle名称设置错误，Bundle名称必须包含\\，切只能有一个\\，当前名称为：{bundleName}");
        return bundleName;
    }

    /// <summary>The text of a list that can be used.</summary>
    /// <exception cref="InvalidDataException">It is none.</exception>
    public static string Checked(string text) => Read(text) is { Bunldes.Count: > 0 } ? text : throw new InvalidDataException("The list of bundles is empty.");

    static BundleStructure? Stored()
    {
        try
        {
            return Read(UpgradedBundleStructure);
        }
        catch (InvalidDataException error)
        {
            GameDebug.LogError(nameof(BundleStructure), error.Message);
            return null;
        }
    }

    static BundleStructure Packaged() =>
        Read(Engine.Assets.Find<TextAsset>(nameof(BundleStructure))?.Text)
        ?? throw new InvalidOperationException("Resources目录中找不到BundleStructure.json文件,请勿随意挪动该文件到其它地方!");

    /// <summary>Reads a list and checks its names: they become parts of paths and addresses, and the list may come from elsewhere.</summary>
    static BundleStructure? Read(string? text)
    {
        BundleStructure? list = EngineJson.Read<BundleStructure>(text);
        if (list?.Bunldes.Find(bundle => !IsFileName(list.PackageName(bundle.name))) is { } odd)
            throw new InvalidDataException($"\"{odd.name}\" can't be the name of a bundle.");
        return list;
    }

    static bool IsFileName(string name) =>
        name.Split('/').Length <= 2 && !name.Contains("..") && name.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-' or '.' or '/');
}
