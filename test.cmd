@echo off
rem Runs all tests on the optimised build, which players get, and then those of features that only the debug build has.
rem Usage: test [more arguments for 'dotnet test', for the optimised build alone]
setlocal
cd /d "%~dp0"
call tools\setup.cmd || exit /b 1
dotnet tool restore --verbosity quiet || exit /b 1
dotnet csharpier check . || exit /b 1
dotnet build Game.slnx --configuration Release --nologo --verbosity quiet || exit /b 1
dotnet test Game.slnx --configuration Release --no-build --nologo %* || exit /b 1
if "%~1"=="" dotnet test tests\Client.Tests --configuration Debug --nologo --verbosity quiet --filter Build=Developers
